using Tarnmere.Engine.Text;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>Writes the experience bar of the pass, the same in its window, side panel and home button.</summary>
static class PassBar
{
    /// <summary>Shows "exp/target". Without a target, at the top level, the bar is full, the text is empty and the result is false.</summary>
    public static bool Show(Image fill, Label text, float exp, int target)
    {
        var hasTarget = target > 0;
        fill.Fill = hasTarget ? Math.Clamp(exp / target, 0, 1) : 1;
        // Hot: every frame of a count-up.
        Span<char> line = stackalloc char[24];
        line.TryWrite($"{(int)exp}/{target}", out var length);
        text.SetText(line[..(hasTarget ? length : 0)]);
        return hasTarget;
    }
}
