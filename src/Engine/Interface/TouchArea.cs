namespace Tarnmere.Engine.Interface;

/// <summary>Nothing to see, but the pointer hits it: the blocker over a frozen screen, the place of a button without a picture.</summary>
public class TouchArea : Graphic
{
    public TouchArea() => TakesPointer = true;

    protected internal override Rect? DrawnArea => default(Rect);

    protected internal override void OnDraw(Painter painter) { }
}
