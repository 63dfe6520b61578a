using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Board;
using Tarnmere.Game.Orders;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Hands in what a bingo card orders: from the strip, or from the card while its window is open.</summary>
sealed class Bingo(Bot bot) : ISubject
{
    public bool PlayOnBoard()
    {
        if (CustomerHandler.Inst.Node.GetBelow<BingoCustomer>() is not { } strip) return false;
        if (strip.Rows.Any(static row => row.IsCollecting) && !bot.IsHasty()) return bot.Wait();
        // The strip may be scrolled; the card shows every cell.
        return strip.Rows.FirstOrDefault(static row => row is { IsReady: true, IsCollecting: false }) is { } ready
            && (bot.Hand.Tap(ready, "a bingo order") || bot.Hand.Tap(strip.Part("mBtn")));
    }

    public bool PlayWindow(BaseWindow window)
    {
        if (window is BingoSubmitWnd) return bot.Hand.Tap(window.Part("mSubmitBtn"));
        if (window is not BingoWnd card) return false;
        if (Player.mBingoData.FinishedCount == BingoData.CellCount) bot.Report.Finished.Add(nameof(Bingo));
        if (bot.Hand.Tap(card.Part("mOpenBtn"))) return true;
        if (!card.IsIdle) return bot.Wait();
        return Player.mBingoData.Cells.FirstOrDefault(static cell => !cell.HasFinish && MergeHelper.CheckInMap(cell.ID, includeMaking: false)) is { } atHand
            && (bot.Hand.Tap(card.Part($"{atHand.Pos.x}_{atHand.Pos.y}")) || bot.Wait());
    }
}
