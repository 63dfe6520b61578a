using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Text;

/// <summary>Font files. Nothing is read before the first letter is wanted.</summary>
internal sealed class TypefaceLoader : PlainAssetLoader<Typeface>
{
    public override string Kind => "font";
    protected override Typeface Parse(AssetSource source) => new(source.Address, source.Bytes);
    public override void Unload(object asset) => ((Typeface)asset).Close();
}
