using RedPoint;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>The board game's home button; it counts the dice.</summary>
public sealed class MonopolyIcon : ActivityIcon<MonopolyActivityData>
{
    protected override ActivityType Activity => ActivityType.MonoPoly;

    protected override int CountOf(MonopolyActivityData data) => data.CurDice;

    protected override void OnCreate()
    {
        base.OnCreate();
        RedPointManager.Inst.RegistCallBack(ConstData.kMonopolyRoot, OnDiceChanged);
    }

    protected override void OnDestroy()
    {
        RedPointManager.Inst.UnRegistCallBack(ConstData.kMonopolyRoot, OnDiceChanged);
        base.OnDestroy();
    }

    void OnDiceChanged(int count) => Refresh();
}
