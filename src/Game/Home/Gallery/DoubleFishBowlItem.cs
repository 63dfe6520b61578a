namespace Tarnmere.Game.Home.Gallery;

/// <summary>One row of the aquarium list.</summary>
public sealed class DoubleFishBowlItem : Component
{
    public FishBowlItem leftFishBowl = null!, rightFishBowl = null!;
}
