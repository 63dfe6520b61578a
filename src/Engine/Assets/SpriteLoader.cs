using System.Globalization;

namespace Tarnmere.Engine.Assets;

/// <summary>Where a picture lies on its page: a sprite's catalog details.</summary>
/// <param name="Size">Native size in canvas units.</param>
public readonly record struct SpritePlace(PixelRect Area, Vector2 Size, Edges Border)
{
    public static SpritePlace Parse(string text)
    {
        var n = Array.ConvertAll(text.Split(' '), static s => float.Parse(s, CultureInfo.InvariantCulture));
        if (n.Length is not (6 or 10)) throw new InvalidDataException($"\"{text}\" is no place of a picture.");
        return new SpritePlace(new PixelRect((int)n[0], (int)n[1], (int)n[2], (int)n[3]), new Vector2(n[4], n[5]),
            n.Length == 10 ? new Edges(n[6], n[7], n[8], n[9]) : default);
    }

    public override string ToString()
    {
        var text = string.Create(CultureInfo.InvariantCulture, $"{Area.X} {Area.Y} {Area.Width} {Area.Height} {Size.X} {Size.Y}");
        return Border == default ? text : text + string.Create(CultureInfo.InvariantCulture, $" {Border.Left} {Border.Top} {Border.Right} {Border.Bottom}");
    }
}

/// <summary>One picture. Its pixels belong to a page that it shares with others.</summary>
internal sealed class SpriteLoader : IAssetLoader
{
    public string Kind => "sprite";
    public Type Makes => typeof(Sprite);
    public FileReading Reading => FileReading.Never;

    public object Read(AssetSource source) => SpritePlace.Parse(source.Details);

    // The page has an address too: the name of its file.
    public IReadOnlyList<string> Needs(object read, AssetSource source) => [source.File];

    public object Finish(object read, AssetSource source, Host host)
    {
        var place = (SpritePlace)read;
        var page = host.Assets.Loaded<Texture>(source.File) ?? throw new InvalidDataException("its page is missing.");
        return new Sprite(page, place.Area.X, place.Area.Y, place.Area.Width, place.Area.Height, place.Size, place.Border)
        {
            Name = Path.GetFileNameWithoutExtension(source.Address),
        };
    }

    public void Unload(object asset) { }
}
