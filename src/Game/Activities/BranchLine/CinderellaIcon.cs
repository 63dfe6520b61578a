using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The home button of the midnight ball.</summary>
public sealed class CinderellaIcon : ActivityIcon<CinderellaBallActivityData>
{
    protected override ActivityType Activity => BranchLineTheme.Ball.Activity;

    protected override MessageType[] CountMessages => [BranchLineTheme.Ball.CountMessage];

    protected override int CountOf(CinderellaBallActivityData data) => data.GetMagicTimes();
}
