using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The gift pack window of the wonder garden.</summary>
public sealed class AliceGiftWnd : BranchLineGiftWnd
{
    protected override (WindowType Window, int Pack) Sample => (WindowType.AliceGiftWnd, 711);
}
