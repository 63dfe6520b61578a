using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Text;

/// <summary>Font files. In the game nothing is read before the first letter is wanted.</summary>
internal sealed class TypefaceLoader : IAssetLoader
{
    public string Kind => "font";
    public Type Makes => typeof(Typeface);
    public FileReading Reading => FileReading.Never;

    public object Read(AssetSource source)
    {
        if (source.Path != "") return new Typeface(source.Address, source.Path);
        var typeface = new Typeface(source.Address, source.Bytes);
        try
        {
            typeface.GlyphOf('0');
            return typeface;
        }
        catch (InvalidDataException fault)
        {
            throw new ContentFault(0, fault.Message);
        }
        finally
        {
            typeface.Close();
        }
    }

    public object Finish(object read, AssetSource source, Host host) => read;
    public void Unload(object asset) => ((Typeface)asset).Close();
}
