using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data;

// The board between two visits: what lay on it when it was last saved, its cells, locks and cards.
public sealed partial class PlayerDataManager
{
    /// <summary>The items as they were last saved; the board has the present ones while it is open.</summary>
    public List<MergeData> GetMergeDatas() => mMergeCoreData.mAllMergeDatas;

    /// <summary>The cells by column and row. A new player's board is laid out now.</summary>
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

    /// <summary>Forgets the locks that the player's level has opened.</summary>
    public void RemoveUnLockInfos()
    {
        var level = GetPlayerLevel();
        mMergeCoreData.mLockMapInfos?.RemoveAll(l => l.UnlockLevel <= level);
    }

    /// <summary>The items that wait as cards; the last one comes first.</summary>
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

    /// <summary>Counts a use of the scissors. It is saved with what was cut and what was paid.</summary>
    public void AfterUseSicssors()
    {
        mMergeCoreData.CountScissors();
        SaveMergeData();
    }
}
