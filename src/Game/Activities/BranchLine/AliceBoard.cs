using DIvaru;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The side board of the wonder garden.</summary>
public sealed class AliceBoard : BranchLineBoardBase
{
    public override bool HasMaxBubbleCount => BubbleCount >= ConstData.MaxBubbleCountAlice;

    protected override BranchLineTheme Theme => BranchLineTheme.Garden;

    public override MergeItemBase? GetMergeItem() => ObjectPool<AliceItem>.Inst.Get(selectingRoot);

    protected override void AfterUnlockBubble(int id, bool ByGem)
    {
        base.AfterUnlockBubble(id, ByGem);
        var name = ByGem ? AnalyticsEventName.CostGem_AliceBubble : AnalyticsEventName.RV_AliceBubble;
        AnalyticsManager.LogEventWithPara(name, AnalyticsEventName.MergeID, $"{id}");
        Theme.Data?.Save();
    }

    protected override void OnDestroy()
    {
        DynamicAtlasMgr.S.ClearDynamicAtlas(DynamicAtlasType.Alice512);
        ObjectPool<AliceItem>.ClearPool();
        base.OnDestroy();
    }
}
