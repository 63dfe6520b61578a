using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Home;

// What a fish does when somebody knocks at the glass.
public sealed partial class FishSprite
{
    /// <summary>How near a touch has to be, in canvas units.</summary>
    const float TouchReach = 50;

    /// <summary>How many times faster than usual it swims while it darts away, comes to greet the player, or is tickled.</summary>
    const float DartSpeed = 10, ComingSpeed = 16, TickledSpeed = 0.2f;

    /// <summary>Seconds at full speed, and how quickly it calms down after them: parts of the rest in a second.</summary>
    const float DartTime = 0.3f, CalmRate = 4;

    bool m_bIsTouch;
    float m_fQuicklyTime, m_fTimeScale = 1;

    /// <summary>A touch reached it: where, and how large the fish is there.</summary>
    internal Signal<(Vector2 Place, float Scale)> ShowTouchEff { get; } = new();

    /// <summary>Lets the fish answer a touch of the water.</summary>
    /// <param name="point">On the canvas.</param>
    /// <returns>Whether it was near enough.</returns>
    public bool IsTouch(Vector2 point)
    {
        if (!m_bStarMove) return false;
        var half = Node.Size * Math.Abs(Node.Scale.Y) * 0.5f;
        var away = Vector2.Max(Vector2.Abs(point - Node.WorldPosition) - half, Vector2.Zero);
        if (away.Length() > TouchReach) return false;
        if (!m_bIsTouch) OnTouchFishAction(point);
        return true;
    }

    void OnTouchFishAction(Vector2 point)
    {
        m_bIsTouch = true;
        SoundManager.Inst.PlayCustomSound(ConstData.kTouchFish);
        ShowTouchEff.Raise((point, Math.Abs(Node.Scale.Y)));
        if (Chance.Range(0, 2) == 1)
        {
            m_pFishAnimation.Play("quickly", ended: OnFishAnimationComplete);
            // Away from the finger, not past it.
            if ((point.X - Node.WorldPosition.X) * (_aim.X - Node.Position.X) > 0) TurnBack();
            Hurry(DartSpeed);
        }
        else
        {
            m_pFishAnimation.Play("active1", ended: OnFishAnimationComplete);
            m_fTimeScale = TickledSpeed;
        }
    }

    void OnFishAnimationComplete()
    {
        m_bIsTouch = false;
        m_pFishAnimation.Play("idle", loop: true);
        if (m_fTimeScale < 1) m_fTimeScale = 1;
    }

    void Hurry(float speed)
    {
        m_fQuicklyTime = DartTime;
        m_fTimeScale = speed;
    }

    void SlowDown()
    {
        if (m_fTimeScale <= 1 || _facing != _direction) return;
        m_fQuicklyTime -= Time.Delta;
        if (m_fQuicklyTime > 0) return;
        m_fTimeScale = 1 + (m_fTimeScale - 1) * MathF.Exp(-CalmRate * Time.Delta);
        if (m_fTimeScale < 1.01f) m_fTimeScale = 1;
    }
}
