using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>One reference to an address, released on disposal.</summary>
internal sealed class AssetUse(AssetStore store, string address) : IDisposable
{
    public void Dispose() => store.Release(address);
}
