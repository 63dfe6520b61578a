namespace Tarnmere.Game.Home;

/// <summary>Shrinks a column of home buttons when more of them are showing than fit beside the aquarium.</summary>
public sealed class ButtonColumn : Component
{
    /// <summary>Canvas units above and below the column that belong to other buttons.</summary>
    public float reserved;

    protected override void OnUpdate() => Node.Scale = new Vector2(Math.Min(1, (Host.Canvas.Size.Y - reserved) / Math.Max(1, Node.Height)));
}
