namespace Tarnmere.Game.Home.Glass;

/// <summary>The fog on the glass: one picture in the column, and another on both sides of it. The material leaves out what is wiped.</summary>
sealed class Fog : Image
{
    public Sprite Beside = null!;

    protected override void OnDraw(Painter painter)
    {
        var (edge, width) = (Host.Canvas.Size.X / 2, Beside.Size.X);
        if (Picture != null) painter.Sprite(Picture, Node.Rect with { X = -edge, Width = 2 * edge }, Color);
        for (var x = edge; x < edge + Host.Canvas.SideWidth; x += width)
        {
            painter.Sprite(Beside, Node.Rect with { X = x, Width = width }, Color);
            painter.Sprite(Beside, Node.Rect with { X = -x - width, Width = width }, Color);
        }
    }
}
