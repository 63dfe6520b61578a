using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Activities.Kitchen;

public sealed partial class KitchenOrderActivityData
{
    const int FirstSpatulas = 30;

    public static int RecipeCount => TableManager.Inst.mKitchenOrderTable?.Count ?? 0;

    /// <summary>The ingredients of the current recipe as (id, count needed).</summary>
    public IReadOnlyList<SerializeVector2> Raws => mCurTaskInfo?.KitchenRaws ?? [];

    public bool IsAllCooked => mCurTaskIndex > RecipeCount;

    /// <summary>What one face pays of the attribute that it shows; 0 for an ingredient.</summary>
    public static int PayOf(int face) => (AttrType)face switch
    {
        AttrType.gold => 10,
        AttrType.gem => 1,
        AttrType.energy => 5,
        _ => 0,
    };

    public override void InitInfo()
    {
        (mSpatulaCount, mCurTaskIndex, mProps, mAllTaskRewards) = (FirstSpatulas, 1, [], []);
        mFinalRewards = PlayerDataManager.Inst.GetTableDataRewardToSV2([.. ConstData.kKitchenOrderFinalRewards]);
        if (TableManager.Inst.mKitchenOrderTable is not { } recipes) return;
        foreach (var (key, recipe) in recipes) mAllTaskRewards[key] = recipe.KitchenRewards ?? [];
        mCurTaskInfo = recipes.GetValueOrDefault(1, mCurTaskInfo!);
        if (Raws.Count == 0) return;
        DiceFaces = [OpeningDie(0), OpeningDie(1), OpeningDie(2)];
        DiceFaces[2][0] = (int)AttrType.gem;

        int[] OpeningDie(int first) => [.. Enumerable.Range(first, Cube.Sides).Select(i => Raws[i % Raws.Count].x)];
    }

    public override void OnStartGame()
    {
        base.OnStartGame();
        // A run that was saved without its contents keeps the spatulas that it has been given.
        if (mCurTaskIndex < 1)
        {
            var given = mSpatulaCount;
            InitInfo();
            mSpatulaCount += given;
        }
        RefreshRedPoint();
    }

    /// <summary>Counts one top face. Counters are not refreshed. An ingredient beyond its need becomes a spatula.</summary>
    public void AddRawsData(int id)
    {
        if (id <= ConstData.kAttrMaxID)
        {
            if (PayOf(id) > 0) PlayerDataManager.Inst.AddReward(id, PayOf(id), refresh: false);
        }
        else if (Raws.Any(raw => raw.x == id && !IsShort(raw))) AddSpatula(1);
        else mProps[id] = mProps.GetValueOrDefault(id) + 1;
    }

    public bool CheckFinishTask() => Raws.Count > 0 && !Raws.Any(IsShort);

    /// <summary>Pays the current recipe and begins the next. The last one also pays the final rewards and closes the activity.</summary>
    public void ToNextTask()
    {
        if (mCurTaskInfo is not { } cooked) return;
        var player = PlayerDataManager.Inst;
        if (TableManager.Inst.GetItemInfoByID(cooked.ProcdutionID) is { } dish) player.TryUnlockInfoInHandBook(dish);
        player.AddRewards(cooked.KitchenRewards, 1, refresh: false);
        if (TableManager.Inst.mKitchenOrderTable is not { } recipes) return;
        AnalyticsManager.LogEventWithPara(AnalyticsEventName.KitchenOrderCompleted, AnalyticsEventName.MergeID, $"{mCurTaskIndex}");
        mCurTaskIndex++;
        if (IsAllCooked)
        {
            player.AddRewards(mFinalRewards, 1, refresh: false);
            ChangeState(ActivityState.Close);
        }
        else if (recipes.TryGetValue(mCurTaskIndex, out var next))
        {
            mCurTaskInfo = next;
            mProps.Clear();
        }
    }

    bool IsShort(SerializeVector2 raw) => mProps.GetValueOrDefault(raw.x) < raw.y;
}
