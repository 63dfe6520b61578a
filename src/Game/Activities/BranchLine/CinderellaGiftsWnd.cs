using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The gift pack window of the midnight ball.</summary>
public sealed class CinderellaGiftsWnd : BranchLineGiftWnd
{
    protected override (WindowType Window, int Pack) Sample => (WindowType.CinderellaGiftWnd, 701);
}
