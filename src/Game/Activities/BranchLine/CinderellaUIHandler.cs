using Tarnmere.Game.Activities.Common;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The side panel of the midnight ball.</summary>
public sealed class CinderellaUIHandler : ActivityPanel<CinderellaBallActivityData>
{
    protected override MessageType[] CountMessages => [BranchLineTheme.Ball.CountMessage];

    protected override int CountOf(CinderellaBallActivityData data) => data.GetMagicTimes();
}
