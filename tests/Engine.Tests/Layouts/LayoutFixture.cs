using System.Text;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;

namespace Tarnmere.Engine.Tests.Layouts;

/// <summary>Layouts written in the test itself, with made-up pictures and the classes of this assembly.</summary>
public abstract class LayoutFixture : EngineFixture
{
    protected LayoutFixture() => Vocabulary.Current.Add(typeof(LayoutFixture).Assembly);

    protected Template Layout(string text, string address = "Assets/Test.prefab")
    {
        var loader = new LayoutLoader();
        var source = new AssetSource(address, loader.Kind, "", Encoding.UTF8.GetBytes(text));
        return (Template)loader.Finish(loader.Read(source), source, Host);
    }

    /// <summary>Puts a piece where its tag finds it.</summary>
    protected void Piece(string tag, string text)
    {
        var address = "Assets/AddressableAsset/Common/Pieces/" + tag;
        Host.Assets.Provide(address, Layout(text, address));
    }

    protected Sprite Picture(string address, float width, float height, Edges border = default)
    {
        var texture = Backend.Graphics.Create((int)width * 2, (int)height * 2, [], false);
        var picture = new Sprite(texture, 0, 0, texture.Width, texture.Height, new Vector2(width, height), border) { Name = address };
        Host.Assets.Provide(address, picture);
        return picture;
    }
}
