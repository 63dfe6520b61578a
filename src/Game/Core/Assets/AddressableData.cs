using Tarnmere.Engine.Assets;

namespace Tarnmere.Game.Core.Assets;

/// <summary>An asset that was loaded at once and is shared by all who ask for its address. Towards the store they are one user.</summary>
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
