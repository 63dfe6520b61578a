using Tarnmere.Game.App;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>The flight of one item, fish or decoration: it grows, then swoops to where it is kept.</summary>
static class CardFlight
{
    const float SwoopSeconds = 0.6f;

    /// <summary>From a card that is hidden by its scale to where it will appear.</summary>
    static readonly Vector2 HiddenCardOffset = new(40, 0);

    static bool IsInMerge => Shell.inst.CurScene == SceneType.Merge;

    /// <summary>The steps of the flight; the last one recycles the icon.</summary>
    public static IEnumerator<Wait> Steps(AnimTpl icon, FlightGoal goal, Landing cargo, float peakScale)
    {
        var node = icon.Node;
        if (FlightTargets.PreparePlaceOf(goal) != null)
        {
            node.ScaleTo(peakScale, 0.2f);
            yield return Wait.Seconds(0.4f);
        }
        // Again: an icon that landed meanwhile may have hidden the place.
        if (FlightTargets.PreparePlaceOf(goal) is { } target)
        {
            var isHidden = IsInMerge && target.Scale == Vector2.Zero;
            node.MoveTo(target.CenterIn(node.Parent!) + (isHidden ? HiddenCardOffset : Vector2.Zero), SwoopSeconds).Ease(Ease.InBack);
            node.ScaleTo(1, 0.3f).Ease(Ease.InSine);
            yield return Wait.Seconds(SwoopSeconds);

            FlightTargets.Land(goal, cargo);
            if (!IsInMerge) SoundManager.Inst.PlaySound(ConstData.kFly_Item);
            yield return Wait.Seconds(0.04f);
        }
        icon.Recycle(null);
    }
}
