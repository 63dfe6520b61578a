using Tarnmere.Engine.Assets;

namespace Tarnmere.Game.Core.Assets;

/// <summary>A synchronously loaded asset, shared by all callers of its address. The store counts them as one reference.</summary>
internal sealed class AddressableData(AssetStore store, string address, object asset) : IAssetData
{
    public int ReferenceCount { get; set; } = 1;
    public bool IsValid => ReferenceCount > 0;
    public bool IsDone => true;
    public bool IsLoading => false;
    public object? Result => IsValid ? asset : null;

    public bool Release()
    {
        if (ReferenceCount > 0 && --ReferenceCount == 0) store.Release(address);
        return ReferenceCount == 0;
    }
}
