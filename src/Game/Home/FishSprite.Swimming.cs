namespace Tarnmere.Game.Home;

// The path through the water, and how a fish looks on it.
public sealed partial class FishSprite
{
    /// <summary>Half the width of the canvas.</summary>
    const float ViewEdge = 384;

    /// <summary>How quickly the angle follows the path, which is made of straight segments; per second.</summary>
    const float TiltRate = 5;

    bool m_bStarMove;
    Sequence? m_pMoveSeq;
    Vector2 m_eOldPos;

    /// <summary>-1 swimming left, 1 right.</summary>
    int m_nDirection = 1;

    /// <summary>Degrees by which the nose points upwards.</summary>
    float m_fRotation;

    /// <summary>Mean height of the path: lower fish are drawn over higher ones.</summary>
    float _depth;

    float CanvasHeight => Host.Canvas.Size.Y;

    float m_fScale => ScaleAt(Node.Position.Y);

    /// <summary>Stops the swim where it is.</summary>
    public void KillTween()
    {
        m_pMoveSeq?.Kill();
        m_pMoveSeq = null;
        m_bStarMove = false;
    }

    float ScaleAt(float y) => Math.Max((0.5f - y / CanvasHeight) * 0.95f, LeastScale);

    static float TiltOf(Vector2 step) => float.RadiansToDegrees(MathF.Atan2(step.Y, Math.Abs(step.X)));

    void NormalFishMove()
    {
        var side = Chance.Value > 0.5f ? 1 : -1;
        var from = Chance.Range(-0.75f, 0.75f) * CanvasHeight * 0.5f;
        var to = Chance.Range(-0.75f, 0.75f) * CanvasHeight * 0.5f;
        // Out of sight at both ends, also at the one where it is larger.
        var x = (Node.Width * 0.5f * ScaleAt(Math.Min(from, to)) * 1.8f + ViewEdge) * side;
        FishMove(new Vector2(x, from), new Vector2(-x, to));
    }

    void FishMove(Vector2 start, Vector2 end)
    {
        var bend = Chance.Range(0f, 0.65f);
        // Exactly a half would make a straight line.
        var middle = (start + end) * (bend == 0.5f ? 0.55f : bend);
        Node.Position = m_eOldPos = start;
        m_nDirection = end.X < start.X ? -1 : 1;
        m_fRotation = TiltOf(middle - start);
        TakeDepth((start.Y + end.Y) * 0.5f);
        UpdateLook();

        m_bStarMove = true;
        m_pMoveSeq = Node.Sequence()
            .Interval(Chance.Range(0f, 2f))
            .Append(Node.MoveSmoothly([middle, end], Chance.Range(15f, 40f)).Ease(Ease.Linear))
            .Call(FishMoveEnd);
    }

    void FishMoveEnd()
    {
        m_bStarMove = false;
        Node.Active = false;
        m_pMoveEndDelegate.Raise(m_nIndex);
    }

    void TakeDepth(float height)
    {
        _depth = height;
        var place = 0;
        foreach (var sibling in Node.Parent!.Children)
            if (sibling != Node && sibling.Get<FishSprite>() is { } other && other._depth > height) place++;
        Node.SiblingIndex = place;
    }

    // Hot: every fish, every frame.
    void UpdateFishData()
    {
        var step = Node.Position - m_eOldPos;
        if (step.LengthSquared() < 1e-10f) return;
        m_eOldPos = Node.Position;
        m_fRotation += (TiltOf(step) - m_fRotation) * (1 - MathF.Exp(-TiltRate * Time.Delta));
        UpdateLook();
    }

    void UpdateLook()
    {
        Node.Scale = new Vector2(m_nDirection, 1) * m_fScale;
        Node.Rotation = m_fRotation * m_nDirection;
        SetShadow(Node.Position.Y + CanvasHeight * 0.5f);
    }
}
