using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Core.Services;

namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    public const string TableAddressPath = Folder + "{0}.txt";
    public const string TableAddressCDNPath = "Assets/AddressableAsset/TablesCDN/{0}.txt";

    readonly List<string> _missing = [];
    int _loading;
    bool _hasReported;

    /// <summary>Asks the player what to do about tables that cannot be read. Start-up waits for the player's choice.</summary>
    public Signal<MissingTables> TablesMissing { get; } = new();

    /// <summary>Reads all tables. Ends when every one of them is there.</summary>
    public IEnumerator<Wait> LoadCfg()
    {
        Load<string, LanguageData>("Language", rows =>
        {
            mlanguage = rows;
            Host.Current.Texts.Table = new LanguageTable(rows);
        });
        Load<int, NormalItemTableData>("NormalItem", rows => mNormalItemTable = rows);
        Load<int, GeneratorTableData>("Generator", rows => mGeneratorTable = rows);
        Load<int, MakeMachineTableData>("MakeMachine", rows => mMakeMachineTable = rows);
        Load<int, RecipeTableData>("Recipe", rows => mRecipeTable = rows);
        Load<int, ItemInfoTableData>("ItemInfo", rows => mItemInfoTable = rows);
        Load<int, LevelTableData>("Level", rows => mLevelTable = rows);
        Load<int, TaskTableData>("Task", rows => mTaskTable = rows);
        Load<int, BingoTableData>("BingoTable", rows => mBingoTable = rows);
        Load<int, FishBowlTableData>("FishBowlTable", rows => mFishBowlTable = rows);
        Load<int, FishDataTableData>("FishDataTable", rows => mFishDecDataTable = rows);
        Load<int, DialogTableData>("DialogTable", rows => mDialogTable = rows);
        Load<int, DialogGroupTableData>("DialogGroup", rows => mDialogGroupTable = rows);
        Load<int, GiftPackTableData>("GiftPackTable", rows => mGiftPackTable = rows);
        Load<string, GemPackTableData>("GemPackTable", rows => mGemPackTable = rows);
        Load<int, DailyGiftTableData>("DailyGiftTableData", rows => mDailyGiftTableDataTable = rows);
        Load<int, ActivityTableData>("ActivityTableData", rows => mActivityTableDataTable = rows);
        Load<int, MergePassTableData>("MergePass", rows => mMergePassDataTable = rows);
        Load<int, MinerObjTableData>("MinerObjTable", rows => mMinerObjTableData = rows);
        Load<int, MinerLevelTableData>("MinerLevelTable", rows => mMinerLevelTableData = rows);
        Load<int, StoryItemTableData>("StoryItemTableData", rows => mStoryItemTable = rows);
        if (ResourceManager.Inst.UseCDN)
        {
            Load<int, MonoPolyMapTableData>("MonoPolyMapTableData", rows => mMonoPolyMapTable = rows);
            Load<int, MonoPolyPassTableData>("MonoPolyPassTableData", rows => mMonoPolyPassTable = rows);
            Load<int, KitchenOrderTaskData>("KitchenOrder", rows => mKitchenOrderTable = rows);
        }

        while (_loading > 0)
        {
            // One prompt for all tables that fail.
            yield return Wait.Until(() => _loading == _missing.Count);
            if (_missing.Count == 0) break;
            TablesMissing.Raise(new MissingTables([.. _missing], Retry: _missing.Clear, Quit: Host.Current.Quit));
            yield return Wait.Until(() => _missing.Count == 0);
        }
        GroupRows();
    }

    void Load<TKey, TRow>(string name, Action<Dictionary<TKey, TRow>> done) where TKey : notnull where TRow : TableData<TKey>, new() =>
        Shell.inst.StartTask(LoadTable(name, done));

    IEnumerator<Wait> LoadTable<TKey, TRow>(string name, Action<Dictionary<TKey, TRow>> done) where TKey : notnull where TRow : TableData<TKey>, new()
    {
        _loading++;
        for (var isDone = false; !isDone;)
        {
            var address = string.Format(ResourceManager.Inst.UseCDN ? TableAddressCDNPath : TableAddressPath, name);
            var text = ResourceManager.Inst.LoadAsync<string>(address);
            yield return Wait.Until(() => text.IsDone);
            if (text.Result != null && TableReader.Read<TKey, TRow>(name, text.Result) is var rows && (rows.Count > 0 || !IsRenewed))
            {
                done(rows);
                isDone = true;
            }
            else
            {
                Report(name);
                _missing.Add(name);
                yield return Wait.Until(() => !_missing.Contains(name));
            }
            ResourceManager.Inst.UnLoad(text);
        }
        _loading--;
    }

    /// <summary>A host may send anything as a table. Without its rows the player's board and aquariums would be empty.</summary>
    static bool IsRenewed => Host.Current.Assets.Renewable is { IsRenewed: true };

    /// <summary>Logs every failure, but reports only the first to analytics: the others mostly share its cause.</summary>
    void Report(string name)
    {
        Log.Error($"Table {name} could not be loaded.");
        if (_hasReported) return;
        _hasReported = true;
        var resources = ResourceManager.Inst;
        AnalyticsManager.LogEventWithPara(
            AnalyticsEventName.LoadTableError, AnalyticsEventName.MergeID, $"UseCDN{resources.UseCDN}|{name}|level:{resources.LoadPlayerLevel()}");
    }

    void GroupRows()
    {
        mGiftPackGroupTable = Group(mGiftPackTable!.Values, static p => p.Type);
        mHandBookTable = MakeBook(mItemInfoTable!.Values);
        mMinerLevelGroupTable = Group(mMinerLevelTableData!.Values, static l => l.Level);
        mStoryGroupTable = Group(mStoryItemTable!.Values, static s => s.Aquarium);
        MaxLevel = mLevelTable!.Count;
    }

    static Dictionary<int, List<TRow>> Group<TRow>(IEnumerable<TRow> rows, Func<TRow, int> groupOf) =>
        rows.GroupBy(groupOf).ToDictionary(static g => g.Key, static g => g.ToList());
}
