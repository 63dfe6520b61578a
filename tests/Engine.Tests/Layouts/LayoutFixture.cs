using System.Text;
using Tarnmere.Engine.Layouts;

namespace Tarnmere.Engine.Tests.Layouts;

/// <summary>Layouts written in the test itself, with made-up pictures and the classes of this assembly.</summary>
public abstract class LayoutFixture : EngineFixture
{
    readonly Dictionary<string, Element> _pieces = [];

    protected LayoutFixture() => Vocabulary.Current.Add(typeof(LayoutFixture).Assembly);

    /// <summary>What was wrong in layouts, as "line: message".</summary>
    protected List<string> Faults { get; } = [];

    protected Template Layout(string text, string address = "Assets/Test.prefab")
    {
        var whole = new PieceExpander(_pieces.GetValueOrDefault, Report).Expand(Read(address, text));
        return new Template(address, Planner.Make(whole, Report));
    }

    /// <summary>Puts a piece where its tag finds it.</summary>
    protected void Piece(string tag, string text)
    {
        var address = "Assets/AddressableAsset/Common/Pieces/" + tag;
        _pieces[address] = Read(address, text);
    }

    protected Sprite Picture(string address, float width, float height, Edges border = default)
    {
        var texture = Backend.Graphics.Create((int)width * 2, (int)height * 2, [], false);
        var picture = new Sprite(texture, 0, 0, texture.Width, texture.Height, new Vector2(width, height), border) { Name = address };
        Host.Assets.Provide(address, picture);
        return picture;
    }

    static Element Read(string address, string text) => LayoutText.Read(address, Encoding.UTF8.GetBytes(text));

    void Report(Place place, string message) => Faults.Add($"{place.Line}: {message}");
}
