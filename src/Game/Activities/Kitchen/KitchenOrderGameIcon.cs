using RedPoint;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>The kitchen's home button, with the number of rolls left.</summary>
public sealed class KitchenOrderGameIcon : ActivityIcon<KitchenOrderActivityData>
{
    protected override ActivityType Activity => ActivityType.KitchenOrderGame;

    protected override int CountOf(KitchenOrderActivityData data) => data.RollsLeft;

    protected override void OnCreate()
    {
        base.OnCreate();
        RedPointManager.Inst.RegistCallBack(ConstData.kKitchenOrderGameRoot, RefreshRedPoint);
    }

    protected override void OnDestroy()
    {
        RedPointManager.Inst.UnRegistCallBack(ConstData.kKitchenOrderGameRoot, RefreshRedPoint);
        base.OnDestroy();
    }

    void RefreshRedPoint(int spatulas) => Refresh();
}
