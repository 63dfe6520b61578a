using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Text;

/// <summary>Loads font files lazily: in the game nothing is read before the first glyph is needed.</summary>
internal sealed class TypefaceLoader : IAssetLoader
{
    public string Kind => "font";
    public Type Makes => typeof(Typeface);
    public FileReading Reading => FileReading.Never;

    public object Read(AssetSource source) => new Typeface(source.Address, source.Path);
    public object Finish(object read, AssetSource source, Host host) => read;
    public void Unload(object asset) => ((Typeface)asset).Close();
}
