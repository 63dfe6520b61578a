namespace Tarnmere.Game.Home;

/// <summary>Home buttons below each other. More of them than fit beside the aquarium continue in a second column, towards its middle.</summary>
public sealed class ButtonColumn : ChildLayout
{
    /// <summary>Canvas units above and below the column that belong to other buttons.</summary>
    public float reserved;

    public float Spacing { get; set; }

    /// <summary>Where the next column stands, counted from the one before.</summary>
    public float NextColumn { get; set; }

    protected override void AddSettings(ref HashCode state)
    {
        state.Add(Spacing);
        state.Add(NextColumn);
        state.Add(Host.Canvas.Size.Y);
    }

    protected override Vector2 Arrange(Rect inside)
    {
        var (room, column, top, highest) = (Host.Canvas.Size.Y - reserved, 0, 0f, 0f);
        for (var i = 0; i < Node.ChildCount; i++)
        {
            var child = Node[i];
            if (!child.Active) continue;
            if (top > 0 && top + child.Height > room) (column, top) = (column + 1, 0);
            PutAt(child, new Vector2(inside.Center.X - child.Width / 2 + column * NextColumn, inside.Top - top - child.Height));
            top += child.Height + Spacing;
            highest = Math.Max(highest, top - Spacing);
        }
        return new Vector2(Node.Width, highest);
    }
}
