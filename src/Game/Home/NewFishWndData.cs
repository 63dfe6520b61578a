namespace Tarnmere.Game.Home;

/// <summary>What the window of a new fish or decoration shows.</summary>
public sealed class NewFishWndData
{
    public int id;

    /// <summary>Where the item flies to in the end, on the canvas.</summary>
    public Vector2 destPos;
}
