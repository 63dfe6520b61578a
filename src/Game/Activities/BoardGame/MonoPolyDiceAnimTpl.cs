using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BoardGame;

/// <summary>A die on its way to the panel of the board game.</summary>
public sealed class MonoPolyDiceAnimTpl : AnimTpl<MonoPolyDiceAnimTpl>
{
    public void DoShowAnim() => Recycle();
}
