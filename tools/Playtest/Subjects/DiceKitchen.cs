using Tarnmere.Game.Activities.Kitchen;
using Tarnmere.Game.Home;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Rolls away its spatulas whenever it is at home, and buys none.</summary>
sealed class DiceKitchen(Bot bot) : ISubject
{
    static bool CanRoll => KitchenActivity.Run is { RollsLeft: > 0 } run && run.IsOpening();

    public bool PlayAtHome() => CanRoll && bot.Hand.Tap(HomeWnd.Current!.Node.GetBelow<KitchenOrderGameIcon>()?.Part("mButton"));

    public bool PlayWindow(BaseWindow window)
    {
        if (KitchenActivity.Run is { IsAllCooked: true }) bot.Report.Finished.Add(nameof(DiceKitchen));
        return window switch
        {
            KitchenOrderFinishWnd dish => dish.IsReady && bot.Hand.Tap(dish.mGetBtn) || bot.Wait(),
            KitchenOrderGameWnd { HasPassAll: true } => false,
            KitchenOrderGameWnd { IsBusy: true } => bot.Wait(),
            KitchenOrderGameWnd kitchen => bot.Hand.Tap(CanRoll ? kitchen.mRollBtn : kitchen.mCloseBtn) || bot.Wait(),
            _ => false,
        };
    }
}
