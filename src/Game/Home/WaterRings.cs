using Tarnmere.Engine.Particles;

namespace Tarnmere.Game.Home;

/// <summary>Rings on the water: those of a tap come by themselves, those of a trail one by one.</summary>
public sealed class WaterRings : Component
{
    public ParticleView m_pTrail = null!;
}
