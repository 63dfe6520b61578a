using Tarnmere.Game.Activities.Common;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The side panel of the wonder garden.</summary>
public sealed class AliceUIHandler : ActivityPanel<AliceActivityData>
{
    protected override MessageType[] CountMessages => [BranchLineTheme.Garden.CountMessage];

    protected override int CountOf(AliceActivityData data) => data.GetMagicTimes();
}
