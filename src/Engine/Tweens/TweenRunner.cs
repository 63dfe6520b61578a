namespace Tarnmere.Engine.Tweens;

/// <summary>Moves every running tween of one host on.</summary>
internal sealed class TweenRunner
{
    public void Run(float delta, float realDelta) { }
}
