using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Aquariums;

namespace Tarnmere.Game.Home;

/// <summary>A decoration in its place. It stands on the map, so it keeps place and size whatever the shape of the window.</summary>
public sealed class DecSprite : FishDecSprite, IClick
{
    /// <summary>Height of the map, whose middle is the zero of all places.</summary>
    const float MapHeight = 1280;

    /// <summary>Below this height the water is clear.</summary>
    const float ClearHeight = 700;

    /// <summary>Where new decorations land: on the sand, in front of the open water.</summary>
    static readonly Vector2 LandingFrom = new(-192, -384), LandingTo = new(192, -330);

    public RigView m_pAnimation = null!;

    DecData m_pDecData = null!;
    Tween? scaleTween, autoClickSequence;
    bool m_bIsTouch;

    protected override RigView View => m_pAnimation;

    /// <summary>Its natural size in its place.</summary>
    float Scale => Math.Max(0.5f - Node.Position.Y / MapHeight, LeastScale) * (Math.Abs(m_pDecData.m_nScale) <= 3 ? 1 + 0.08f * m_pDecData.m_nScale : 1);

    /// <summary>Puts a decoration in its place.</summary>
    /// <param name="unLocking">It is new: it sinks down from the surface to a place that chance finds.</param>
    public void Init(DecData record, bool unLocking)
    {
        m_pDecData = record;
        if (unLocking) (record.m_dX, record.m_dY) = (Chance.Range(LandingFrom.X, LandingTo.X), Chance.Range(LandingFrom.Y, LandingTo.Y));
        Node.Position = new Vector2((float)record.m_dX, (float)record.m_dY);
        Node.Scale = Vector2.Zero;
        Become(record.m_nId, record.m_nIndex, () =>
        {
            Node.Scale = new Vector2(Scale * record.m_nVersa, Scale);
            var height = Node.Position.Y + MapHeight * 0.5f;
            SetShadow(height < ClearHeight ? 0 : height);
            if (unLocking) React("play");
            else m_pAnimation.Play("loop", loop: true);
        });
    }

    /// <summary>Moves by itself after a while.</summary>
    public void AutoClick(float delay)
    {
        autoClickSequence?.Kill();
        autoClickSequence = Node.After(delay, OnTouchFishAction);
    }

    public void OnClick(PointerEvent e)
    {
        if (GameBgLayer.IsLocked || m_pAnimation.Rig == null) return;
        SoundManager.Inst.PlayCustomSound(ConstData.kTouchDecorations);
        var rest = new Vector2(Scale * m_pDecData.m_nVersa, Scale);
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
            m_bIsTouch = false;
            m_pAnimation.Play("loop", loop: true);
        });
    }
}
