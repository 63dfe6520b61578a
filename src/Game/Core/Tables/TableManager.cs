namespace Tarnmere.Game.Core.Tables;

/// <summary>
/// All tables, read once at the start. What it gives out belongs to everybody: read it, never change it. Before the
/// tables are there, its questions are answered as for a missing row.
/// </summary>
public sealed partial class TableManager
{
    public const string Folder = "Assets/AddressableAsset/Tables/";

    static readonly Holder<TableManager> Instance = new(static () => new TableManager());

    public static TableManager Inst => Instance.Value;

    public Dictionary<int, NormalItemTableData>? mNormalItemTable;
    public Dictionary<int, GeneratorTableData>? mGeneratorTable;
    public Dictionary<int, MakeMachineTableData>? mMakeMachineTable;
    public Dictionary<int, RecipeTableData>? mRecipeTable;
    public Dictionary<int, ItemInfoTableData>? mItemInfoTable;
    public Dictionary<int, LevelTableData>? mLevelTable;
    public Dictionary<int, TaskTableData>? mTaskTable;
    public Dictionary<string, LanguageData>? mlanguage;
    public Dictionary<int, BingoTableData>? mBingoTable;
    public Dictionary<int, FishBowlTableData>? mFishBowlTable;
    public Dictionary<int, FishDataTableData>? mFishDecDataTable;
    public Dictionary<int, DialogTableData>? mDialogTable;
    public Dictionary<int, DialogGroupTableData>? mDialogGroupTable;
    public Dictionary<int, GiftPackTableData>? mGiftPackTable;
    public Dictionary<string, GemPackTableData>? mGemPackTable;
    public Dictionary<int, DailyGiftTableData>? mDailyGiftTableDataTable;
    public Dictionary<int, ActivityTableData>? mActivityTableDataTable;
    public Dictionary<int, MergePassTableData>? mMergePassDataTable;
    public Dictionary<int, MinerObjTableData>? mMinerObjTableData;
    public Dictionary<int, MinerLevelTableData>? mMinerLevelTableData;
    public Dictionary<int, StoryItemTableData>? mStoryItemTable;

    // Only with downloaded content.
    public Dictionary<int, MonoPolyPassTableData>? mMonoPolyPassTable;
    public Dictionary<int, MonoPolyMapTableData>? mMonoPolyMapTable;
    public Dictionary<int, KitchenOrderTaskData>? mKitchenOrderTable;
}
