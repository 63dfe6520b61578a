using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts.Plans;

namespace Tarnmere.Engine.Layouts;

/// <summary>The assets of a plan on their way into memory, and then held there until disposed of.</summary>
internal sealed class Preloading : IEnding, IDisposable
{
    readonly AssetStore _store;
    readonly List<string> _held = [];
    int _underway;
    bool _isOver;

    public Preloading(AssetStore store, Plan plan)
    {
        _store = store;
        var assets = new List<AssetValue>();
        plan.CollectAssets(assets);
        foreach (var asset in assets.DistinctBy(static a => a.Address))
        {
            _underway++;
            asset.LoadLater(store, succeeded => Arrived(asset.Address, succeeded));
        }
    }

    public bool HasEnded => _underway == 0 || _isOver;

    void Arrived(string address, bool succeeded)
    {
        _underway--;
        if (!succeeded) return;
        if (_isOver) _store.Release(address);
        else _held.Add(address);
    }

    public void Dispose()
    {
        _isOver = true;
        foreach (var address in _held) _store.Release(address);
        _held.Clear();
    }
}
