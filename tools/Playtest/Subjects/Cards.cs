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
        return bot.Hand.Tap(pile?.mMergeCardBtn, $"the card {Player.GetMergeCards().Peek()}") || bot.Wait();
    }
}
