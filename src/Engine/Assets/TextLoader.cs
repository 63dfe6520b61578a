namespace Tarnmere.Engine.Assets;

/// <summary>Tables and plain texts, as one string.</summary>
internal sealed class TextLoader : PlainAssetLoader<string>
{
    public override string Kind => "text";
    protected override string Parse(AssetSource source) => source.Text;
}
