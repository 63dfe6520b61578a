using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Playtest.Checks;

/// <summary>Describes the progress that neither a restart nor the time between two visits may change.</summary>
static class SavedFacts
{
    public static IEnumerable<string> List()
    {
        var core = Player.mMergeCoreData;
        yield return $"level {Level}, experience {Player.GetPlayerMoneyCount(AttrType.exp)}, gold {Gold}, gems {Gems}";
        // Below its limit, energy comes back by itself.
        yield return $"energy above the highest limit {Math.Max(0, Energy - 200)}";
        yield return $"tutorial {Player.ForceGuideStep}, guides {Player.mPlayerData.mOnceGuideFlag}";
        yield return $"cards {Join(core.mMergeCardDatas)}";
        yield return $"bag of {core.mBagUnLockCount}: {Join(core.mBagMergeDatas.Select(Describe).Order())}";
        yield return $"round {core.mCurTaskRound}, highest {core.mHighestTaskRound}";
        foreach (var task in core.mTaskDatas.Where(static task => task is not TaskOnTime))
            yield return $"customer {task.TaskID} wants {Join(MergeHelper.OrdersOf(task).Select(static order => $"{order.y} x {order.x}"))}";
        // An open board is asked itself: the section only holds what it exported last.
        var items = Player.MainBoard is { IsBuilt: true } board ? board.ExportPlayerData() : core.mAllMergeDatas;
        foreach (var item in items.OrderBy(static item => item.GetSlotPos())) yield return $"at {item.GetSlotPos()}: {Describe(item)}";
        if (items.Count > 0) yield return $"cells {Join(core.mAllSlotData!.Cast<SlotData>().Select(static cell => (int)cell.SlotFlag))}";
        yield return $"stock {Join(Player.mAquariumData.m_pInventoryDic.OrderBy(static entry => entry.Key))}";
        foreach (var tank in Player.mAquariumData.unlockedAquariumDic.Values.OrderBy(static tank => tank.m_nAquariumId))
        {
            yield return $"aquarium {tank.m_nAquariumId}: prosperity {tank.prosperity}, story {tank.storyProgress}, gift {tank.StoryRewardStageNum}, "
                + $"fish {Join(tank.m_pFishDic.OrderBy(static fish => fish.Key))}, "
                + $"decorations {Join(tank.m_pDecDic.Values.Select(static d => d.m_nId).Order())}";
        }
    }

    static string Join<T>(IEnumerable<T> values) => string.Join(' ', values);

    /// <summary>A working maker counts as holding its product, which it may have finished by the next start.</summary>
    public static string Describe(MergeData item) => item switch
    {
        MergeMakerData { mProduction: { } product } => $"{item.ID} making {product.ID}",
        MergeMakerData { mIsWorking: true } maker => $"{item.ID} making {ProductOf(maker)}",
        MergeMakerData { mDatasInKitch: [_, ..] inside } => $"{item.ID} holding {Join(inside.Select(static ingredient => ingredient.ID))}",
        _ => item.mIsLock ? $"{item.ID} in a bubble" : $"{item.ID}",
    };

    static int? ProductOf(MergeMakerData maker) =>
        Tables.SearchProductionInRecipe(Tables.GetMakeMachineByID(maker.ID)!.MergeType, [.. maker.mDatasInKitch!.Select(static item => item.ID)])?.ProductionId;
}
