using Tarnmere.Game.Guide;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Follows the tutorial, the one-time guides and the hints by doing what the finger shows.</summary>
sealed class Guides(Bot bot) : ISubject
{
    /// <summary>The finger fades in, and the hole closes in on its target.</summary>
    const double ReadingTime = 0.9;

    public bool PlayOverlay()
    {
        if (!IsShown || UI.IsLoadingShown) return false;
        var mask = GuideMask.Loaded!;
        var shown = (mask.IsFingerShowing, mask.FingerPath);
        bot.Hand.Wait(ReadingTime);
        if (!IsShown || !mask.Exists || shown != (mask.IsFingerShowing, mask.FingerPath)) return true;
        var (start, end) = mask.FingerPath;
        var name = $"{Player.ForceGuideStep}, {GuideManager.Inst.mCurOnceGuide}, {GuideManager.Inst.mCurWeakGuide}";
        if (!mask.IsFingerShowing) bot.Hand.TapAt(mask._target.ToWorld(mask._target.Rect.Center), $"the guide ({name})");
        else if (end == null) bot.Hand.TapAt(mask.Node.ToWorld(start), $"at the finger ({name})");
        else bot.Hand.DragAlong([mask.Node.ToWorld(start), mask.Node.ToWorld(end.Value)], $"with the finger ({name})");
        return true;
    }

    static bool IsShown => GuideMask.Loaded is { Node.InScene: true };
}
