using System.Numerics;
using Tarnmere.Engine;
using Tarnmere.Engine.Drawing;
using Tarnmere.Engine.Interface;
using Tarnmere.Engine.Scene;
using Tarnmere.Engine.Text;

namespace Tarnmere.Preview;

/// <summary>Everything of a folder side by side, each thing as large as its cell allows and with its name below.</summary>
internal sealed class ContactSheet
{
    const float Width = 768, Caption = 18, Gap = 8, HighestSheet = 4000;

    readonly IReadOnlyList<string> _addresses;
    readonly int _columns;

    /// <param name="all">Every address there is.</param>
    public ContactSheet(string folder, IEnumerable<string> all)
    {
        var below = all.Where(a => a.StartsWith(folder, StringComparison.Ordinal)).Distinct().Order(StringComparer.Ordinal).ToArray();
        // Figures lie in folders of their own, beside the pictures they are made of.
        var figures = below.Where(static a => a.EndsWith(".asset", StringComparison.Ordinal)).ToArray();
        _addresses = figures.Length > 0 ? figures : below;
        _columns = 5;
        while (Height > HighestSheet) _columns++;
    }

    /// <summary>Height of the whole sheet in canvas units.</summary>
    public float Height => (_addresses.Count + _columns - 1) / _columns * CellHeight;

    float CellWidth => Width / _columns;
    float CellHeight => CellWidth + Caption;

    public Node Show(Host host, Layouts layouts, Options options)
    {
        var sheet = new Node("sheet", host.Root).FillParent();
        var number = 0;
        foreach (var address in _addresses)
        {
            if (Stage.Make(host, layouts, address, options, isSample: true) is not { } thing) continue;
            var cell = new Node(address, sheet)
            {
                AnchorMin = new Vector2(0, 1),
                AnchorMax = new Vector2(0, 1),
                Size = new Vector2(CellWidth, CellHeight),
                AnchoredPosition = new Vector2((number % _columns + 0.5f) * CellWidth, -(number / _columns + 0.5f) * CellHeight),
            };
            // Light that shines far would cover the neighbours.
            cell.Add(new ClipArea());
            thing.SetParent(cell, keepPlace: false);
            // Rows and columns have to be laid out first.
            host.Canvas.Layout();
            Fit(thing, cell);
            var name = new Node("name", cell) { Size = new Vector2(CellWidth - 4, Caption), Position = new Vector2(0, (Caption - CellHeight) / 2) };
            name.Add(new Label { FontSize = 12, Color = Color.Parse("#0A2F5C"), Text = Path.GetFileNameWithoutExtension(address) });
            number++;
        }
        return sheet;
    }

    void Fit(Node thing, Node cell)
    {
        var bounds = thing.BoundsIn(cell, withChildren: true);
        thing.Scale *= Math.Min(1, (CellWidth - Gap) / Math.Max(1, Math.Max(bounds.Width, bounds.Height)));
        bounds = thing.BoundsIn(cell, withChildren: true);
        thing.AnchoredPosition += new Vector2(0, Caption / 2) - bounds.Center;
    }
}
