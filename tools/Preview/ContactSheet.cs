using System.Numerics;
using Tarnmere.Engine;
using Tarnmere.Engine.Drawing;
using Tarnmere.Engine.Scene;
using Tarnmere.Engine.Text;

namespace Tarnmere.Preview;

/// <summary>Everything of a folder side by side, each thing as large as its cell allows and with its name below.</summary>
internal sealed class ContactSheet(Host host, Layouts layouts)
{
    const int Columns = 6;
    const float Caption = 18, Gap = 8;

    public static float CellWidth => 768f / Columns;
    public static float CellHeight => CellWidth + Caption;

    public static IReadOnlyList<string> AddressesIn(Host host, string folder) =>
        [.. host.Assets.In(folder).Where(a => !a[folder.Length..].Contains('/')).Order(StringComparer.Ordinal)];

    public Node Show(string folder)
    {
        var sheet = new Node("sheet", host.Root).FillParent();
        var number = 0;
        foreach (var address in AddressesIn(host, folder))
        {
            if (Stage.Make(host, layouts, address) is not { } thing) continue;
            var cell = new Node(address, sheet)
            {
                AnchorMin = new Vector2(0, 1), AnchorMax = new Vector2(0, 1), Size = new Vector2(CellWidth, CellHeight),
                AnchoredPosition = new Vector2((number % Columns + 0.5f) * CellWidth, -(number / Columns + 0.5f) * CellHeight),
            };
            thing.SetParent(cell, keepPlace: false);
            Fit(thing, cell);
            var name = new Node("name", cell) { Size = new Vector2(CellWidth - 4, Caption), Position = new Vector2(0, (Caption - CellHeight) / 2) };
            name.Add(new Label { FontSize = 12, Color = Color.Parse("#0A2F5C"), Text = Path.GetFileNameWithoutExtension(address) });
            number++;
        }
        return sheet;
    }

    static void Fit(Node thing, Node cell)
    {
        var bounds = thing.BoundsIn(cell, withChildren: true);
        var room = CellWidth - Gap;
        var scale = Math.Min(1, room / Math.Max(1, Math.Max(bounds.Width, bounds.Height)));
        thing.Scale *= scale;
        bounds = thing.BoundsIn(cell, withChildren: true);
        thing.AnchoredPosition += new Vector2(0, Caption / 2) - bounds.Center;
    }
}
