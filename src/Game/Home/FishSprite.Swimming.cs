namespace Tarnmere.Game.Home;

// The way through the water, and how a fish looks on it.
public sealed partial class FishSprite
{
    /// <summary>Degrees by which a fish points up or down at most.</summary>
    const float MostTilt = 24;

    /// <summary>How quickly it follows a change of its way: parts of the rest in a second.</summary>
    const float TiltRate = 2.5f;

    /// <summary>Seconds in which it turns round, and how much of its speed is left meanwhile.</summary>
    const float TurnTime = 0.4f, TurnSpeed = 0.05f;

    const int WaysToChooseFrom = 8;

    const float DegreesPerRadian = 180 / MathF.PI;

    bool m_bStarMove;
    Sequence? m_pMoveSeq;
    Vector2 m_eOldPos, _aim;
    float _swimSpeed;

    /// <summary>-1 on the way to the left, 1 to the right.</summary>
    int _direction;

    // Where it looks, likewise. In between it shows its narrow front.
    float _facing;
    float _tilt;

    /// <summary>The height of its present way: what is lower swims before what is higher.</summary>
    float _depth;

    /// <summary>How high its way crosses the middle of the water.</summary>
    float _middle;

    float CanvasHeight => Host.Canvas.Size.Y;

    float ScaleAt(float y) => Math.Max((0.5f - y / CanvasHeight) * 0.95f, LeastScale);

    /// <summary>Ends its way where it is.</summary>
    public void KillTween()
    {
        m_pMoveSeq?.Kill();
        m_pMoveSeq = null;
        m_bStarMove = false;
    }

    /// <summary>From one side to the other, each at a height of its own.</summary>
    void NormalFishMove()
    {
        var side = Chance.Value > 0.5f ? 1 : -1;
        (var from, var to, _middle) = ChooseWay();
        // Out of sight at both ends, also where it is larger.
        var x = (Node.Width * 0.5f * Math.Max(ScaleAt(from), ScaleAt(to)) * 1.8f + ViewEdge) * side;
        Node.Position = m_eOldPos = new Vector2(x, from);
        (_facing, _tilt) = (-side, 0);
        FishMove(new Vector2(0, _middle), new Vector2(-x, to), Chance.Range(15f, 40f));
        UpdateLook();
    }

    /// <summary>
    /// Of a few ways the one whose middle is furthest above or below those of the others: left to chance alone, all would meet half-way up.
    /// </summary>
    (float From, float To, float Middle) ChooseWay()
    {
        var (best, mostRoom) = ((From: 0f, To: 0f, Middle: 0f), -1f);
        for (var i = 0; i < WaysToChooseFrom; i++)
        {
            var from = Chance.Range(-0.75f, 0.75f) * CanvasHeight * 0.5f;
            var to = Chance.Range(-0.75f, 0.75f) * CanvasHeight * 0.5f;
            var middle = (from + to) * Chance.Range(0f, 0.65f);
            var room = RoomAround(middle);
            if (room > mostRoom) (best, mostRoom) = ((from, to, middle), room);
        }
        return best;
    }

    float RoomAround(float height)
    {
        var room = CanvasHeight;
        foreach (var sibling in Node.Parent!.Children)
            if (sibling != Node && sibling.Get<FishSprite>() is { m_bStarMove: true } other) room = Math.Min(room, Math.Abs(other._middle - height));
        return room;
    }

    void FishMove(Vector2 middle, Vector2 end, float seconds)
    {
        KillTween();
        m_bStarMove = true;
        _aim = end;
        _direction = end.X < Node.Position.X ? -1 : 1;
        _swimSpeed = Vector2.Distance(Node.Position, end) / seconds;
        TakeDepth((Node.Position.Y + end.Y) * 0.5f);
        m_pMoveSeq = Node.Sequence().Interval(m_fDelayTime).Append(Node.MoveSmoothly([middle, end], seconds).Ease(Ease.Linear)).Call(FishMoveEnd);
        m_fDelayTime = 0;
    }

    void FishMoveEnd()
    {
        m_bStarMove = false;
        Node.Active = false;
        MoveEnd.Raise(this);
    }

    /// <summary>Turns round and leaves on the side from which it came.</summary>
    void TurnBack()
    {
        var end = new Vector2(-_aim.X, Node.Position.Y + Chance.Range(-120f, 120f));
        var middle = Vector2.Lerp(Node.Position, end, 0.4f) + new Vector2(0, Chance.Range(-40f, 40f));
        FishMove(middle, end, Vector2.Distance(Node.Position, end) / _swimSpeed);
    }

    void TakeDepth(float height)
    {
        _depth = height;
        var place = 0;
        foreach (var sibling in Node.Parent!.Children)
            if (sibling != Node && sibling.Get<FishSprite>() is { } other && other._depth > height) place++;
        Node.SiblingIndex = place;
    }

    void Turn()
    {
        var isTurning = _facing != _direction;
        if (isTurning) _facing = Math.Clamp(_facing + _direction * 2 * Time.Delta / TurnTime, -1, 1);
        m_pMoveSeq!.Speed = isTurning ? TurnSpeed : m_fTimeScale;
    }

    // Hot: every fish, every frame.
    void UpdateFishData()
    {
        var step = Node.Position - m_eOldPos;
        if (step.LengthSquared() < 1e-10f) return;
        m_eOldPos = Node.Position;
        var tilt = Math.Clamp(MathF.Atan2(step.Y, Math.Abs(step.X)) * DegreesPerRadian, -MostTilt, MostTilt);
        _tilt += (tilt - _tilt) * (1 - MathF.Exp(-TiltRate * Time.Delta));
        UpdateLook();
    }

    void UpdateLook()
    {
        var scale = ScaleAt(Node.Position.Y);
        var width = MathF.Sin(_facing * MathF.PI / 2);
        Node.Scale = new Vector2(scale * width, scale);
        Node.Rotation = _tilt * width;
        SetShadow(Node.Position.Y + CanvasHeight * 0.5f);
    }
}
