using Tarnmere.Game.Home.Glass;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Wipes the fogged glass of a day's first visit.</summary>
sealed class Glass(Bot bot) : ISubject
{
    const int Strokes = 16;

    public bool PlayOverlay()
    {
        if (WipeGlasses.Loaded is not { } glass) return false;
        if (!glass.canDraw) return bot.Wait();
        var half = Host.Current.Canvas.Size * 0.47f;
        Vector2[] zigzag = [.. Enumerable.Range(0, Strokes + 1).Select(i => half * new Vector2(i % 2 * 2 - 1, 2f * i / Strokes - 1))];
        bot.Hand.DragAlong(zigzag, "over the glass");
        return true;
    }
}
