namespace Tarnmere.Engine.Interface;

/// <summary>The one pointer: left mouse button or finger.</summary>
public sealed class Pointer
{
    internal Pointer(Canvas canvas) => Canvas = canvas;

    Canvas Canvas { get; }

    /// <summary>Where the pointer is, in canvas units from the centre.</summary>
    public Vector2 Position { get; private set; }

    internal void Process(InputState input) => Position = Canvas.ToCanvas(input.Pointer);
}
