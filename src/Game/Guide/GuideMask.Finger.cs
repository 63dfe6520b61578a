namespace Tarnmere.Game.Guide;

public sealed partial class GuideMask
{
    const float FingerDelay = 0.8f, FingerFade = 0.2f;

    static readonly Vector2 fingerOffset = new(10, 0), FilpScale = new(-1, 1);
    static readonly Color TransparentColor = Color.White with { A = 0 };

    Sequence? mFingerSeq;

    public bool IsFingerShowing => mFinger.IsRunning;

    /// <summary>The spot that the finger taps, or both ends of its drag. Valid while it is showing.</summary>
    public (Vector2 Start, Vector2? End) FingerPath { get; private set; }

    /// <summary>A finger that taps a spot, or drags from it again and again. It reaches in from the middle of the screen.</summary>
    /// <param name="end">Where a drag ends; a tap ignores it.</param>
    /// <param name="offset">From the spot to the fingertip, mirrored on the right half of the screen. Zero for the default.</param>
    /// <param name="rotation">Degrees: z turns the finger, and half a turn around y mirrors it once more.</param>
    public void ShowFinger(bool isDrag, Vector2 start, Vector2 end = default, Vector2 offset = default, Vector3 rotation = default)
    {
        FingerPath = (start, isDrag ? end : null);
        var isMirrored = start.X >= 0;
        var isTurnedOver = MathF.Cos(float.DegreesToRadians(rotation.Y)) < 0;
        var shift = (offset == Vector2.Zero ? fingerOffset : offset) * (isMirrored ? -1 : 1);
        var finger = mFinger.Node;
        finger.Scale = isMirrored != isTurnedOver ? FilpScale : Vector2.One;
        finger.Rotation = isTurnedOver ? -rotation.Z : rotation.Z;

        var motion = StartFinger(isDrag ? "stop" : "play", start + shift).Interval(FingerDelay).Append(mFinger.FadeTo(1, FingerFade));
        if (isDrag) motion.Append(finger.MoveTo(end + shift, 1.5f)).Append(mFinger.FadeTo(0, FingerFade)).Interval(0.4f).Loop();
    }

    /// <summary>A finger that drags from each of the positions to the end in turn.</summary>
    public void ShowFinger(IReadOnlyList<Vector2> positions, Vector2 end)
    {
        FingerPath = (positions[0], end);
        var motion = StartFinger("stop", positions[0]);
        foreach (var position in positions)
            motion.Interval(0.5f)
                .Call(() => mFinger.Node.Position = position)
                .Append(mFinger.FadeTo(1, FingerFade))
                .Append(mFinger.Node.MoveTo(end, 1))
                .Append(mFinger.FadeTo(0, FingerFade));
        motion.Loop();
    }

    public void HideFinger()
    {
        mFingerSeq?.Kill();
        mFinger.Node.Active = false;
    }

    Sequence StartFinger(string animation, Vector2 position)
    {
        mFingerSeq?.Kill();
        mFinger.Node.Active = true;
        (mFinger.Node.Position, mFinger.Color) = (position, TransparentColor);
        mFinger.Play(animation, loop: true);
        return mFingerSeq = Node.Sequence();
    }
}
