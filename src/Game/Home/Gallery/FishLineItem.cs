namespace Tarnmere.Game.Home.Gallery;

/// <summary>One row of an aquarium's fish.</summary>
public sealed class FishLineItem : Component
{
    public FishBowlFishItem itemLeft = null!, itemMid = null!, itemRight = null!;
    Node topBgImage = null!;

    /// <summary>Shows the line that parts this row from the one above.</summary>
    public void SetTop(bool isShown) => topBgImage.Active = isShown;
}
