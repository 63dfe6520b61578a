namespace Tarnmere.Engine.Interface;

/// <summary>An invisible hit area: the blocker over a frozen screen, or a button without a picture.</summary>
public class TouchArea : Graphic
{
    public TouchArea() => TakesPointer = true;

    protected internal override Rect? DrawnArea => default(Rect);

    protected internal override void OnDraw(Painter painter) { }
}
