namespace Tarnmere.Engine.Assets;

/// <summary>Files in a format of the game's own, as they are.</summary>
internal sealed class BytesLoader : PlainAssetLoader<byte[]>
{
    public override string Kind => "bytes";

    protected override byte[] Parse(AssetSource source) => source.Bytes.ToArray();
}
