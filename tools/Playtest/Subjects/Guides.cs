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
        bot.Hand.Wait(ReadingTime);
        if (!IsShown || GuideManager.Inst.Aim is not { } aim) return true;
        var name = $"{Player.ForceGuideStep}, {GuideManager.Inst.mCurOnceGuide}, {GuideManager.Inst.mCurWeakGuide}";
        if (aim.Gesture == GuideGesture.Drag) bot.Hand.DragAlong([aim.From, aim.To], $"with the finger ({name})");
        else bot.Hand.TapAt(aim.From, $"at the finger ({name})");
        return true;
    }

    public bool PlayAtHome() => Host.Current.Root.GetBelow<GuideFishBowlTips>() is { } tip && (bot.Hand.Tap(tip.Part("mask")) || bot.Wait());

    static bool IsShown => GuideMask.Loaded is { Node.InScene: true };
}
