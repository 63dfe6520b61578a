using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data;

// The saved state of the main board: items, cells, lock areas and merge cards.
public sealed partial class PlayerDataManager
{
    /// <summary>The items as last exported; an open board has the current ones.</summary>
    public List<MergeData> GetMergeDatas() => mMergeCoreData.mAllMergeDatas;

    /// <summary>The cells by column and row. The first call for a new player loads the initial layout.</summary>
    public SlotData[,] GetSlotsData()
    {
        if (mMergeCoreData.mAllSlotData == null) mMergeCoreData.LayOut(InitialBoard.Load());
        else if (!mMergeCoreData.HasCells) RepairBoard();
        return mMergeCoreData.mAllSlotData!;
    }

    /// <inheritdoc cref="BoardRepair.Run"/>
    public void RepairBoard() => BoardRepair.Run(mMergeCoreData);

    /// <summary>The locked areas; null until the board has first been laid out.</summary>
    public List<LockMapInfo>? GetLockMapInfo() => mMergeCoreData.mLockMapInfos;

    /// <summary>Removes the lock areas whose level the player has reached.</summary>
    public void RemoveUnLockInfos()
    {
        var level = GetPlayerLevel();
        mMergeCoreData.mLockMapInfos?.RemoveAll(l => l.UnlockLevel <= level);
    }

    /// <summary>The item ids of the merge cards; the newest is on top.</summary>
    public Stack<int> GetMergeCards() => mMergeCoreData.mMergeCardDatas;

    /// <summary>Whether the player has an item on the board, in the bag or in a maker.</summary>
    public bool PlayerHasThisMergeData(int id)
    {
        return GetMergeDatas().Exists(IsOrHolds) || GetMergeBagDatas().Any(IsOrHolds);

        bool IsOrHolds(MergeData item) => item.ID == id || item is MergeMakerData maker && maker.HasInKichen(id, includeMaking: false);
    }

    public DateTime GetLastLeaveMergeTime() => mMergeCoreData.LastLeaveMergeTime;

    /// <inheritdoc cref="MergeCoreData.GetScissorsCost"/>
    public int GetUseSicssorsCost() => mMergeCoreData.GetScissorsCost();

    /// <summary>Counts a use of the scissors and saves it together with the cut and its payment.</summary>
    public void AfterUseSicssors()
    {
        mMergeCoreData.CountScissors();
        SaveMergeData();
    }
}
