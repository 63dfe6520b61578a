namespace Tarnmere.Engine.Assets;

/// <summary>Pictures that are loaded together and found by name.</summary>
public sealed class SpriteSet(IReadOnlyDictionary<string, Sprite> sprites)
{
    public IEnumerable<string> Names => sprites.Keys;

    /// <summary>The picture of that name, or null.</summary>
    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);
}

/// <summary>Reads the list of a set: the address of one picture on each line.</summary>
internal sealed class SpriteSetLoader : IAssetLoader
{
    public string Kind => "sprites";
    public Type Makes => typeof(SpriteSet);

    public object Read(AssetSource source) => source.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
    public IReadOnlyList<string> Needs(object read, AssetSource source) => (string[])read;

    public object Finish(object read, AssetSource source, Host host) =>
        new SpriteSet(((string[])read).Select(a => host.Assets.Loaded<Sprite>(a)).OfType<Sprite>().ToDictionary(s => s.Name));

    public void Unload(object asset) { }
}
