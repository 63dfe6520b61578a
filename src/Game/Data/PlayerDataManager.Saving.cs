using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

// What changed is written once in a frame, see SectionFiles. Open boards are exported at the call, since a window that saves
// as it closes is gone by then, and once more at the write, so that all sections show the same moment.
public sealed partial class PlayerDataManager
{
    SectionFiles Files => field ??= new SectionFiles(this);

    /// <summary>The merge board while the merge scene is open, else null. The board sets it.</summary>
    public IMainBoard? MainBoard { get; set; }

    /// <summary>Raised before a save, so that open activity boards export their items into their activity.</summary>
    public Signal ExportingActivities { get; } = new();

    public void Save(PlayerSaveDataEnum section)
    {
        if (Enum.IsDefined(section)) Files.SaveLater();
    }

    public void SaveAll()
    {
        SaveActivityData();
        SaveMergeData();
    }

    public void SavePlayerBase() => Save(PlayerSaveDataEnum.PlayerBaseData);
    public void SaveFishBowlData() => Save(PlayerSaveDataEnum.FishBowlData);

    /// <summary>Exports the open board and saves. While the board is still being built, its previously exported items are kept.</summary>
    public void SaveMergeData()
    {
        Save(PlayerSaveDataEnum.MergeCoreData);
        try { ExportMergeDataFromBoard(); }
        catch (Exception failure) { Log.Failure("Exporting the board", failure); }
    }

    public void SaveActivityData()
    {
        ExportingActivities.Raise();
        Save(PlayerSaveDataEnum.ActivityData);
    }

    /// <summary>Copies the items of the open board into their section. False while the board is being built.</summary>
    public bool ExportMergeDataFromBoard()
    {
        if (MainBoard is not { } board) return true;
        if (!board.IsBuilt) return false;
        var items = board.ExportPlayerData();
        if (items != mMergeCoreData.mAllMergeDatas)
        {
            // Items that are missing from the tables are not on the board, but stay in the save.
            items.AddRange(mMergeCoreData.mAllMergeDatas.Where(static i => i.IsUnknown));
            ListPool<MergeData>.Inst.Release(mMergeCoreData.mAllMergeDatas);
        }
        mMergeCoreData.mAllMergeDatas = items;
        mMergeCoreData.LastLeaveMergeTime = Time.Now;
        return true;
    }

    /// <summary>Moves pending state into the sections just before they are written.</summary>
    internal void CollectForSaving()
    {
        PayOwedRewards();
        foreach (var aquarium in mAquariumData.unlockedAquariumDic.Values) aquarium.MarkShownDialogs();
        ExportingActivities.Raise();
        ExportMergeDataFromBoard();
    }

    internal object SectionOf(PlayerSaveDataEnum section) => section switch
    {
        PlayerSaveDataEnum.PlayerBaseData => mPlayerData,
        PlayerSaveDataEnum.MergeCoreData => mMergeCoreData,
        PlayerSaveDataEnum.MergeBookData => mMergeBookData,
        PlayerSaveDataEnum.ShopData => mShopData,
        PlayerSaveDataEnum.BingoData => mBingoData,
        PlayerSaveDataEnum.FishBowlData => mAquariumData,
        PlayerSaveDataEnum.GiftPackData => mAllGiftPackData,
        PlayerSaveDataEnum.DailyGiftData => mDailyGiftRoundData,
        PlayerSaveDataEnum.ActivityData => mActivityGroupData,
        _ => throw new ArgumentOutOfRangeException(nameof(section), $"There is no section {section}."),
    };

    /// <summary>Resets the counters, the book and the main board, with these cells. Used by the board editor.</summary>
    public void ResetWithInitSlotData(SlotData[,] initSlot)
    {
        mPlayerData = BaseData.CreateFresh();
        mMergeCoreData = new MergeCoreData { mAllSlotData = initSlot };
        mMergeBookData = new MergeBookData();
        SaveAll();
    }
}
