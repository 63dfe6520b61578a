using Tarnmere.Engine.Particles;

namespace Tarnmere.Game.Home.Glass;

/// <summary>The sponge on the fogged glass: it sways while it waits, and tilts and foams while it is dragged.</summary>
public sealed class Sponge : Component
{
    /// <summary>Canvas units in a sixtieth of a second from which it tilts.</summary>
    public float RotateRange = 20;

    /// <summary>Degrees by which it tilts.</summary>
    public float RotateAmount = 20;

    ParticleView mFoam = null!;
    Tween? mRotateSeq, mScaleSeq;

    public void AnimFree()
    {
        Stop();
        (Node.Rotation, Node.Scale) = (0, Vector2.One);
        mRotateSeq = Node.Sequence()
            .Append(Node.TurnTo(15, 0.4f).Ease(Ease.OutSine))
            .Append(Node.TurnTo(-15, 0.8f).Ease(Ease.InOutSine))
            .Append(Node.TurnTo(0, 0.4f).Ease(Ease.InSine))
            .Loop();
        mScaleSeq = Node.Sequence()
            .Append(Node.ScaleTo(0.95f, 0.4f).Ease(Ease.OutSine))
            .Append(Node.ScaleTo(1.05f, 0.8f).Ease(Ease.InOutSine))
            .Append(Node.ScaleTo(1, 0.4f).Ease(Ease.InSine))
            .Loop();
    }

    public void Press()
    {
        Stop();
        mScaleSeq = Node.ScaleTo(0.95f, 0.2f);
        mFoam.Play();
    }

    /// <param name="speed">Sideways, in canvas units in a sixtieth of a second.</param>
    public void Tilt(float speed)
    {
        if (Math.Abs(speed) <= RotateRange) return;
        mRotateSeq?.Kill();
        mRotateSeq = Node.TurnTo(-Math.Sign(speed) * RotateAmount, 0.1f);
    }

    public void LetGo()
    {
        Stop();
        mRotateSeq = Node.TurnTo(0, 0.1f);
        mScaleSeq = Node.ScaleTo(1, 0.2f).Then(AnimFree);
    }

    public void Vanish()
    {
        Stop();
        Node.ScaleTo(0, 0.4f);
    }

    void Stop()
    {
        mRotateSeq?.Kill();
        mScaleSeq?.Kill();
        mFoam.Stop();
    }
}
