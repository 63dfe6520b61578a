using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Aquariums;

namespace Tarnmere.Game.Home;

/// <summary>A placed decoration. It stands on the map, so it keeps place and size whatever the shape of the window.</summary>
public sealed partial class DecSprite : FishDecSprite
{
    /// <inheritdoc cref="DecData.LargestScale"/>
    public const int LargestGrade = DecData.LargestScale;

    /// <summary>Size of the map, whose middle is the origin of all places.</summary>
    const float MapWidth = 768, MapHeight = 1280;

    /// <summary>Below this height the water is clear.</summary>
    const float ClearHeight = 700;

    const int LandingDraws = 6;

    /// <summary>Where new decorations land.</summary>
    static readonly Vector2 LandingFrom = new(-192, -384), LandingTo = new(192, 0);

    public RigView m_pAnimation = null!;

    DecData m_pDecData = null!;
    Tween? scaleTween, autoClickSequence;
    bool m_bIsTouch;

    /// <summary>Still sinking to its place; it takes no presses until it has landed.</summary>
    bool m_bIsUnLocking;

    protected override RigView View => m_pAnimation;

    /// <summary>The scale that height, grade and flip give it.</summary>
    Vector2 m_pLocalScale => ScaleAt(Node.Position.Y);

    /// <param name="unLocking">It is new: it sinks from the surface to a random place, which is written into the record.</param>
    public void Init(DecData record, bool unLocking)
    {
        (m_pDecData, m_bIsUnLocking) = (record, unLocking);
        if (unLocking) ChooseLanding();
        Node.Scale = Vector2.Zero;
        Become(record.GetDecId(), record.GetDecIndex(), () =>
        {
            UpdateFishData();
            if (unLocking) React("play");
            else m_pAnimation.Play("loop", loop: true);
        });
        Node.Position = WithinReach(new Vector2(record.GetDecX(), record.GetDecY()));
    }

    /// <summary>Plays the click reaction after a delay.</summary>
    public void AutoClick(float delay)
    {
        autoClickSequence?.Kill();
        autoClickSequence = Node.After(delay, OnTouchFishAction);
    }

    public override void RefreshDec(int scaleGrade, int versa)
    {
        m_pDecData.SetDecScale(scaleGrade);
        m_pDecData.SetVersa(versa);
        // Smaller, it could end up under a button.
        var place = WithinReach(Node.Position);
        m_pDecData.SetDecXY(place.X, place.Y);
        scaleTween?.Kill();
        scaleTween = Node.Sequence().Append(Node.ScaleTo(ScaleAt(place.Y), 0.1f)).Join(Node.MoveTo(place, 0.1f)).Then(Moved.Raise);
    }

    public override void Leave()
    {
        base.Leave();
        scaleTween?.Kill();
        autoClickSequence?.Kill();
    }

    /// <summary>Of a few random places takes the one farthest from the other decorations, so that they do not pile up.</summary>
    void ChooseLanding()
    {
        var place = Enumerable.Range(0, LandingDraws)
            .Select(static _ => new Vector2(Chance.Range(LandingFrom.X, LandingTo.X), Chance.Range(LandingFrom.Y, LandingTo.Y)))
            .MaxBy(RoomAround);
        m_pDecData.SetDecXY(place.X, place.Y);
    }

    float RoomAround(Vector2 place) => Node.Parent!.Children.Min(other => other == Node ? float.MaxValue : Vector2.Distance(other.Position, place));

    Vector2 ScaleAt(float height)
    {
        var grade = m_pDecData.GetDecScale();
        var factor = grade is >= -LargestGrade and <= LargestGrade ? 1 + 0.08f * grade : 1;
        return new Vector2(m_pDecData.GetVersa(), 1) * Math.Max(0.5f - height / MapHeight, LeastScale) * factor;
    }

    void UpdateFishData()
    {
        scaleTween?.Kill();
        Node.Scale = m_pLocalScale;
        var height = Node.Position.Y + MapHeight * 0.5f;
        SetShadow(height < ClearHeight ? 0 : height);
    }

    void ShowTouch()
    {
        SoundManager.Inst.PlayCustomSound(ConstData.kTouchDecorations);
        var rest = m_pLocalScale;
        scaleTween?.Kill();
        scaleTween = Node.Sequence().Append(Node.ScaleTo(rest * new Vector2(1.07f, 0.93f), 0.09f)).Append(Node.ScaleTo(rest, 0.1f).Ease(Ease.InSine));
        OnTouchFishAction();
    }

    void OnTouchFishAction()
    {
        if (!m_bIsTouch && m_pAnimation.Rig != null) React("click");
    }

    void React(string animation)
    {
        m_bIsTouch = true;
        m_pAnimation.Play(animation, ended: () =>
        {
            m_bIsTouch = m_bIsUnLocking = false;
            m_pAnimation.Play("loop", loop: true);
        });
    }
}
