using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>One use of an address, taken back when disposed of.</summary>
internal sealed class AssetUse(AssetStore store, string address) : IDisposable
{
    public void Dispose() => store.Release(address);
}
