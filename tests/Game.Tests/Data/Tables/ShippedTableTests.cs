using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data.Tables;

/// <summary>The tables that the game comes with.</summary>
public sealed class ShippedTableTests : EngineFixture
{
    static TableManager Tables => TableManager.Inst;

    public ShippedTableTests() => Host.ReadShippedTables();

    [Fact]
    public void AllTablesLoadWithoutWarnings()
    {
        Assert.Empty(Logged);
        var tables = typeof(TableManager).GetProperties().Where(static p => p.Name.StartsWith('m')).ToArray();
        Assert.Equal(28, tables.Length);
        Assert.All(tables, static t => Assert.NotEmpty((System.Collections.ICollection)t.GetValue(Tables)!));
    }

    // Each of them opens a window of its own, one after the other.
    [Fact]
    public void AnEarlyLevelBringsAtMostThreeNews()
    {
        for (var level = 2; level < 10; level++)
        {
            var goods = Tables.mFishDecDataTable!.Values.Count(row => row.Lv == level);
            var gifts = Tables.GetGiftPackGroup(1)!.Count(row => row.OpenLevel == level);
            var question = level == 5 ? 1 : 0;
            Assert.True(goods + gifts + question <= 3, $"Level {level}: {goods} goods, {gifts} gifts, {question} rating question.");
        }
    }

    [Fact]
    public void EveryQueryFindsItsRows()
    {
        var fish = Tables.GetNormalItemDataByID(300101)!;
        object?[] results =
        [
            Tables.GetGenByMergeID(100104), Tables.GetMakeMachineByID(200204), Tables.GetItemInfoByID(2), Tables.GetRecipe(500321),
            Tables.GetBaseTableDataByID(100101),
            Tables.GetBaseTableItemByMergeTypeAndLevel(fish.MergeType, 2, ItemType.Normal), Tables.GetNormalItemByMergeTypeAndLevel(fish.MergeType, 3),
            Tables.GetMakeMachineByTypeAndLevel(2002, 4),
            Tables.GetHightestMergeMakerDataByType(2002), Tables.SearchProductionInRecipe(2002, [300321]), Tables.GetHandBookPageGroup(1),
            Tables.GetLevelUpRewards(1),
            Tables.GetTaskRewardsByLevel(1), Tables.GetBingoRewards(true), Tables.GetBingoRewards(false), Tables.GetTaskByID(1), Tables.GetDialogData(1),
            Tables.GetDialogGroupData(11),
            Tables.GetFishBowlData(1001), Tables.GetFishData(1001), Tables.GetFishBowlStoryData(1001), Tables.GetGiftPackGroup(1), Tables.GetGiftPackData(101),
            Tables.GetDailyGiftTableData(1), Tables.GetMinerLevelData(1),
        ];
        Assert.DoesNotContain(null, results);
        System.Collections.ICollection[] lists =
        [
            Tables.GetNormolItemsByMergeType(fish.MergeType)!, Tables.GetGensByMergeType(1001)!, Tables.GetMakeMachineByMergeType(2001)!,
            Tables.GetNormalTableDataByRecipe(1),
            Tables.GetSourcesById(300101), Tables.GetRecipesByMakerType(2001), Tables.GetTasksByRound(1), Tables.GetFishBowlStoryGroupData(1001, 1),
            Tables.GetSignRewardRoundDatas(1, 1),
            Tables.GetActivityGroup(), Tables.GetActivityGroupAllTableData(2),
        ];
        Assert.All(lists, static l => Assert.NotEmpty(l));
        int[] numbers =
        [
            Tables.TryGetBaseTabledataType(300101, out _), Tables.GetLevelExp(1), Tables.GetLevelConditionByTaskRound(1), Tables.GetCustomerCountInTask(1),
            Tables.MaxLevel,
            Tables.GetGroupRewardNeedCompleteNum(1001, 1), Tables.GetMinerLevelMergeRaw(1),
        ];
        Assert.All(numbers, static n => Assert.InRange(n, 1, 100));
        Assert.True(Tables.IsInThisMergeType(300101, fish.MergeType) && Tables.HasRecipeWithIds(2002, [], out _));
        Assert.True(Tables.TryGetActivityTableData(1, out _) && Tables.TryGetMinerObjTableData(1000101, out _));
        Assert.False(Tables.GetIsHighestLevel(fish, ItemType.Normal));
        Assert.NotEqual(Vector2.One, Tables.GetFishDecSize(1001));
    }

    [Fact]
    public void TextsReachLabelsByTheirKeys()
    {
        Assert.Equal(UILocalization.GetTranslate("Item_300101"), Host.Texts.Find("Item_300101"));
        Assert.NotEqual("", UILocalization.GetTranslate("Item_300101"));
        Assert.Equal("", UILocalization.GetTranslate("Nobody says this"));
    }

    [Fact]
    public void ANewPlayersBoardHasItsCellsAndLocks()
    {
        var board = InitialBoard.Load();
        Assert.Equal((ConstData.kSlotCountX, ConstData.kSlotCountY), (board.SlotDatas!.GetLength(0), board.SlotDatas.GetLength(1)));
        Assert.Equal((100201, 4, 0), (board.SlotDatas[1, 5].MergeId, (int)board.SlotDatas[1, 5].SlotFlag, board.SlotDatas[1, 5].unlockLevel));
        Assert.Contains(board.LockMapInfos!, static l => l is { UnlockLevel: 5, PosX: 52, PosY: -312 });
    }
}
