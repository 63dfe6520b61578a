using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>Rays and confetti behind a prize. They start whenever the node becomes active.</summary>
public sealed class Celebration : Component
{
    RigView mRays = null!;
    Group mGroup = null!;

    public void FadeOut(float seconds = 0.3f) => mGroup.FadeTo(0, seconds);

    protected override void OnEnable()
    {
        mGroup.KillTweens();
        mGroup.Opacity = 1;
        mRays.Play("play");
        mRays.Queue("loop", loop: true);
    }
}
