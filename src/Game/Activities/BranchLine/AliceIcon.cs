using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The home button of the wonder garden.</summary>
public sealed class AliceIcon : ActivityIcon<AliceActivityData>
{
    protected override ActivityType Activity => BranchLineTheme.Garden.Activity;

    protected override MessageType[] CountMessages => [BranchLineTheme.Garden.CountMessage];

    protected override int CountOf(AliceActivityData data) => data.GetMagicTimes();
}
