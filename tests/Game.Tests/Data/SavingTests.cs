using System.Text;
using Tarnmere.Engine.Backends.Headless;
using Tarnmere.Engine.Storage;
using Tarnmere.Engine.Tests.Storage;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data;

public class SavingTests : EngineFixture
{
    static PlayerDataManager Player => PlayerDataManager.Inst;

    /// <summary>The next start of the game, on the same disk.</summary>
    internal static Host Restart(IDisk disk)
    {
        ProcessState.Reset();
        Log.Sink = static (_, _) => { };
        var host = new Host(new HeadlessBackend(), new ManualClock(), seed: 1) { Saves = new SaveFolder(disk) };
        foreach (var section in Enum.GetValues<PlayerSaveDataEnum>()) Player.Load(section);
        return host;
    }

    /// <summary>
    /// Somebody buys and sells without end while the power goes again and again. Whichever section each trade asks to be
    /// saved, gold and goods add up at every start, and what was safe is still there.
    /// </summary>
    [Fact]
    [ExpectsError("The disk failed"), ExpectsError("without its latest progress")]
    public void GoldAndGoodsAddUpAfterEveryPowerCut()
    {
        var random = new RandomSource(3);
        var disk = new FragileDisk(random);
        var (trades, kept) = (0, 0);
        for (var life = 0; life < 250; life++)
        {
            disk.FailAt(random.Range(1, 80), withPowerCut: true);
            using (var host = Restart(disk))
            {
                Assert.Empty(host.Saves.Damaged);
                if (kept == 0 && Trader.Wealth == 0) Player.AddMoney(Trader.Begin, AttrType.gold, RefreshUI: false);
                Assert.Equal(Trader.Begin, Trader.Wealth);
                Assert.InRange(Trader.Trades, kept, trades);
                kept = trades = Trader.Trades;
                do
                {
                    for (var i = random.Range(1, 4); i > 0; i--) Trader.Trade(random);
                    trades = Trader.Trades;
                    host.RunFrame();
                    if (random.Range(0, 2) == 0) continue;
                    if (!host.Saves.Flush()) break;
                    kept = trades;
                }
                while (true);
            }
            disk.Restart();
        }
        Assert.True(kept > 250, $"only {kept} trades");
    }

    [Fact]
    [ExpectsError("is damaged")]
    public void ADamagedSectionLeavesTheOthersAlone()
    {
        var disk = new MemoryDisk();
        using (Restart(disk))
        {
            LateGame.Fill(Player);
            Player.SaveAll();
        }
        disk.Write("FishBowlData.save", "?"u8);
        disk.Write("ShopData.save", default);
        using var host = Restart(disk);
        Assert.Equal([new DamagedFile("FishBowlData.save", "FishBowlData.save.damaged1", IsReplaced: false)], host.Saves.Damaged);
        Assert.Equal((123_456, 0, 0), (Player.GetPlayerMoneyCount(AttrType.gold), Player.mAquariumData.m_pInventoryDic.Count, Player.mShopData.DailyShopItems.Count));
        Assert.Equal(10, Player.mAllGiftPackData.AllGiftPackGroup.Count);
    }

    [Fact]
    [ExpectsError("cannot be saved")]
    public void OneSectionThatCannotBeWrittenDoesNotStopTheOthers()
    {
        var disk = new MemoryDisk();
        using (Restart(disk))
        {
            Player.mMergeCoreData.mTaskDatas.Add(new UnsavedOrder());
            Player.AddMoney(5, AttrType.gold, RefreshUI: false);
            Player.SaveAll();
        }
        using (Restart(disk)) Assert.Equal(5, Player.GetPlayerMoneyCount(AttrType.gold));
    }

    sealed class UnsavedOrder : TaskTableData;

    /// <summary>The board's items are saved from the board, but not while it does not know all of them.</summary>
    [Fact]
    public void TheOpenBoardIsSavedOnceItIsBuilt()
    {
        var disk = new MemoryDisk();
        using (var host = Restart(disk))
        {
            var board = new OpenBoard();
            Player.MainBoard = board;
            Player.SaveAll();
            Assert.True(host.Saves.Flush());
            Assert.Equal((null, true), (disk.Read("MergeCoreData.save"), disk.Read("PlayerBaseData.save") != null));
            board.IsBuilt = true;
            Player.SavePlayerBase();
        }
        using (Restart(disk)) Assert.Equal([300_101], Player.mMergeCoreData.mAllMergeDatas.Select(static d => d.ID));
    }

    sealed class OpenBoard : IMainBoard
    {
        public bool IsBuilt { get; set; }
        public List<MergeData> ExportPlayerData() => [new MergeNormalData { ID = 300_101 }];
    }

    [Fact]
    public void ASaveThatChangesNothingWritesNothing()
    {
        var disk = new MemoryDisk();
        using var host = Restart(disk);
        Player.SaveAll();
        host.Saves.Flush();
        disk.Write("MergeBookData.save", Encoding.UTF8.GetBytes("untouched"));
        Player.AddMoney(1, AttrType.gold, RefreshUI: false);
        Player.SaveAll();
        host.Saves.Flush();
        Assert.Equal("untouched", Encoding.UTF8.GetString(disk.Read("MergeBookData.save")!));
    }

    /// <summary>Somebody saves during the start, before anything has been read.</summary>
    [Fact]
    [ExpectsError("has not been read")]
    public void ProgressIsNotReplacedBeforeItHasBeenRead()
    {
        var disk = new MemoryDisk();
        using (Restart(disk))
        {
            Player.AddMoney(5, AttrType.gold, RefreshUI: false);
            Player.SaveAll();
        }
        var saved = disk.Read("PlayerBaseData.save");
        ProcessState.Reset();
        Log.Sink = static (_, _) => { };
        using (new Host(new HeadlessBackend(), new ManualClock(), seed: 1) { Saves = new SaveFolder(disk) }) Player.SaveAll();
        Assert.Equal(saved, disk.Read("PlayerBaseData.save"));
    }
}
