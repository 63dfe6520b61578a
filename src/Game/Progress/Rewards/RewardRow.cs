using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets.Lists;

namespace Tarnmere.Game.Progress.Rewards;

/// <summary>
/// The tiles of rewards that were stored without refreshing their counters. It ensures that each of them reaches its counter exactly once,
/// also when the window goes before they are collected. For rewards that are only promised use <see cref="RewardNormalIcon"/>.
/// </summary>
public sealed class RewardRow : Component
{
    readonly List<ShiningRewardTpl> _tiles = [];
    WYNLayout mLayout = null!;
    Vector2? _spacing;
    int _flown;

    /// <summary>In the order of the rewards.</summary>
    public IReadOnlyList<ShiningRewardTpl> Tiles => _tiles;

    /// <summary>Height of all rows of tiles.</summary>
    public float Height { get; private set; }

    /// <summary>Shows a tile for each reward, in centred rows.</summary>
    /// <param name="columns">Null keeps the number that the layout gives.</param>
    public void Show(IEnumerable<SerializeVector2>? rewards, float tileScale = 1, int? columns = null)
    {
        Clear();
        mLayout.MaxEachLine = columns ?? mLayout.MaxEachLine;
        foreach (var reward in rewards ?? [])
        {
            if (ObjectPool<ShiningRewardTpl>.Inst.Get(Node) is not { } tile) continue;
            tile.Node.Scale = new Vector2(tileScale);
            tile.SetData(reward);
            _tiles.Add(tile);
        }
        _spacing ??= mLayout.SpaceSize;
        mLayout.SpaceSize = _spacing.Value + mLayout.CellSize * (tileScale - 1);
        mLayout.LayOut();
        var rows = (_tiles.Count + mLayout.MaxEachLine - 1) / mLayout.MaxEachLine;
        Height = Math.Max(0, rows * (mLayout.CellSize.Y * tileScale + _spacing.Value.Y) - _spacing.Value.Y);
    }

    /// <summary>Scales the tiles in one after the other.</summary>
    public void PopIn(float delay, float interval = 0.1f)
    {
        for (var i = 0; i < _tiles.Count; i++)
        {
            var (node, scale) = (_tiles[i].Node, _tiles[i].Node.Scale);
            node.Scale = Vector2.Zero;
            node.ScaleTo(scale, 0.3f).Ease(Ease.OutBack).Delay(delay + i * interval);
        }
    }

    /// <summary>Stores this attribute of the rewards once more, saves, and lets its tiles count up: what a video pays.</summary>
    public void Double(AttrType attribute)
    {
        var tiles = _tiles.Skip(_flown).Where(tile => tile.mData.x == (int)attribute).ToList();
        PlayerDataManager.Inst.AddMoney(tiles.Sum(static tile => tile.mData.y), attribute, RefreshUI: false);
        PlayerDataManager.Inst.SavePlayerBase();
        // Not by message: that would double the tiles of other windows too, which nobody has paid.
        foreach (var tile in tiles) tile.DoDoubleAnim();
    }

    /// <summary>Launches the tiles one by one and waits <paramref name="interval"/> seconds after each.</summary>
    public IEnumerator<Wait> Fly(float interval, bool needBomb = false)
    {
        while (_flown < _tiles.Count)
        {
            _tiles[_flown++].FlyToDest(needBomb);
            yield return Wait.Seconds(interval);
        }
    }

    /// <summary>Launches what has not flown yet and returns the tiles to their pool. Windows call it in OnRecycleCore.</summary>
    public void Clear()
    {
        while (_flown < _tiles.Count) _tiles[_flown++].FlyToDest();
        foreach (var tile in _tiles) tile.Recycle();
        _tiles.Clear();
        _flown = 0;
    }

    protected override void OnDestroy()
    {
        if (!UIManager.IsBuilt || !UIManager.Inst.IsRunning) return;
        foreach (var tile in _tiles.Skip(_flown))
            if ((AttrType)tile.mData.x is >= AttrType.exp and <= AttrType.energy) PlayerDataManager.PublishChange((AttrType)tile.mData.x, tile.mData.y);
    }
}
