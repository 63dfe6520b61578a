using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home.FishShop;

/// <summary>What one tab of the shop lists, and at which row it opens.</summary>
sealed class ShopShelf
{
    public const int PerRow = 3;

    readonly List<int> _ids;
    readonly bool _isFish;

    /// <summary>Lists the stock first, then all that is ever sold, whatever the player's level.</summary>
    public ShopShelf(bool isFish)
    {
        var player = PlayerDataManager.Inst;
        var sold = TableManager.Inst.mFishDecDataTable?.Values.Where(static row => row.Lv >= 0).Select(static row => row.ID) ?? [];
        _ids = [.. player.GetInventoryDic().Keys.Union(sold).Where(id => player.IsFish(id) == isFish && player.HasFishDecAsset(id))];
        _isFish = isFish;
    }

    public int Rows => (_ids.Count + PerRow - 1) / PerRow;

    int NewestRow => _ids.IndexOf(PlayerDataManager.Inst.GetLastUnlockFish(_isFish)) / PerRow;

    /// <returns>0 behind the end of the list.</returns>
    public int IdAt(int row, int column) => _ids.ElementAtOrDefault(row * PerRow + column);

    public int RowOf(int id) => Math.Max(0, _ids.IndexOf(id)) / PerRow;

    /// <param name="remembered">Negative at the first opening, which starts two rows above the newest unlocked entry.</param>
    public float StartRow(float remembered) => Math.Max(0, remembered < 0 ? NewestRow - 2 : remembered);

    /// <summary>The list never reopens lower than one row above its newest unlocked entry.</summary>
    public float RowToRemember(float row) => Math.Max(0, Math.Min(row, NewestRow - 1));
}
