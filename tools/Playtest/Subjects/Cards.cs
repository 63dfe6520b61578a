using Tarnmere.Game.Board.Cards;
using Tarnmere.Game.Orders;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Plays the cards onto the board while there is room.</summary>
sealed class Cards(Bot bot) : ISubject
{
    public bool PlayOnBoard()
    {
        if (Player.GetMergeCards().Count == 0 || BoardPlan.FreeCells < 2) return false;
        var pile = CustomerHandler.Inst.Node.GetBelow<MergeCardsUIHandler>();
        // A level that a fish has brought is celebrated at home, and its cards are not shown before.
        return bot.Hand.Tap(pile?.mMergeCardBtn, $"the card {Player.GetMergeCards().Peek()}") || Player.mHasShowLevelUpLevel >= Level && bot.Wait();
    }
}
