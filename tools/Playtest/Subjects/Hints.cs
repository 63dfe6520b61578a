using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Guide;
using Tarnmere.Game.Progress.Buffs;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Waits on the board for the next finger or nudge. <see cref="Guides"/> follows the fingers.</summary>
sealed class Hints(Bot bot) : ISubject
{
    /// <summary>Several times the interval at which the game looks for a hint.</summary>
    const double Patience = 12;

    int _presses = -1;
    double _idleSince;

    /// <summary>A finger has led to the order or the buff, and the window has one large button.</summary>
    public bool PlayWindow(BaseWindow window) =>
        window is BingoSubmitWnd && bot.Hand.Tap(window.Part("mSubmitBtn")) || window is UseBuffWnd && bot.Hand.Tap(window.Part("mGetBtn"));

    public bool PlayOnBoard()
    {
        if (GuideManager.Inst.Aim is { Gesture: GuideGesture.Drag } nudge)
        {
            bot.Hand.DragAlong([nudge.From, nudge.To], "as nudged");
            return true;
        }
        var now = Time.RealSinceStart;
        if (bot.Hand.Presses != _presses) (_presses, _idleSince) = (bot.Hand.Presses, now);
        return now - _idleSince < Patience && bot.Wait();
    }
}
