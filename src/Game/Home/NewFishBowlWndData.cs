namespace Tarnmere.Game.Home;

/// <summary>What the window of a new aquarium shows.</summary>
public sealed class NewFishBowlWndData
{
    public int id;

    /// <summary>Where the aquarium flies to in the end, on the canvas.</summary>
    public Vector2 destPos;
}
