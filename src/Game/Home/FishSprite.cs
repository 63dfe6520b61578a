using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Home;

/// <summary>
/// A fish that swims once across the aquarium and then tells that it has gone; the aquarium lets the next one come in its place.
/// </summary>
public sealed partial class FishSprite : FishDecSprite
{
    /// <summary>Half the width of the water that every window shows.</summary>
    const float ViewEdge = 384;

    public RigView m_pFishAnimation = null!;

    bool m_bIsLoading;
    float m_fDelayTime;

    protected override RigView View => m_pFishAnimation;

    /// <summary>The fish has left the water on the other side.</summary>
    internal Signal<FishSprite> MoveEnd { get; } = new();

    /// <summary>Whether it swims or is about to.</summary>
    public bool GetStarMove => m_bIsLoading || m_bStarMove;

    /// <summary>Becomes another fish and starts its way.</summary>
    /// <param name="hurries">It has seen the player and comes quickly.</param>
    public void RefreshFish(int fishId, int index, bool hurries)
    {
        KillTween();
        (m_bIsLoading, m_bIsTouch, m_fTimeScale) = (true, false, 1);
        m_fDelayTime = hurries ? 0 : Chance.Range(0f, 2f);
        Node.Active = true;
        Node.Scale = Vector2.Zero;
        Become(fishId, index, () =>
        {
            m_bIsLoading = false;
            NormalFishMove();
            if (hurries) Hurry(ComingSpeed);
            m_pFishAnimation.Play(hurries ? "quickly" : "idle");
            m_pFishAnimation.Queue("idle", loop: true);
        });
    }

    /// <summary>Called by the aquarium every frame.</summary>
    public void MyUpdate()
    {
        if (!m_bStarMove) return;
        SlowDown();
        Turn();
        UpdateFishData();
    }
}
