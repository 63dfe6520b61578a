using DIvaru;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The side board of the midnight ball.</summary>
public sealed class CinderellaBoard : BranchLineBoardBase
{
    public override bool HasMaxBubbleCount => BubbleCount >= ConstData.MaxBubbleCountCinderella;

    protected override BranchLineTheme Theme => BranchLineTheme.Ball;

    public override MergeItemBase? GetMergeItem() => ObjectPool<CinderellaItem>.Inst.Get(selectingRoot);

    protected override void AfterUnlockBubble(int id, bool ByGem)
    {
        base.AfterUnlockBubble(id, ByGem);
        var name = ByGem ? AnalyticsEventName.CostGem_CinderellaBubble : AnalyticsEventName.RV_CinderellaBubble;
        AnalyticsManager.LogEventWithPara(name, AnalyticsEventName.MergeID, $"{id}");
        Theme.Data?.Save();
    }

    protected override void OnDestroy()
    {
        DynamicAtlasMgr.S.ClearDynamicAtlas(DynamicAtlasType.Cinderella512);
        ObjectPool<CinderellaItem>.ClearPool();
        base.OnDestroy();
    }
}
