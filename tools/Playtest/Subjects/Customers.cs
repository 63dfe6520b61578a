using Tarnmere.Game.Orders;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Serves whoever is ready.</summary>
sealed class Customers(Bot bot) : ISubject
{
    public bool PlayOnBoard()
    {
        var line = CustomerHandler.Inst;
        // What is being handed over is still on the board, and the next round's wishes are not known yet.
        if (!line.IsAtRest && !bot.IsHasty()) return bot.Wait();
        if (line.Customers.FirstOrDefault(static customer => customer.IsReady) is not { } ready) return false;
        return bot.Hand.Tap(ready.ReadyButton, $"to serve customer {ready.mTaskTableData?.TaskID}") || bot.Wait();
    }
}
