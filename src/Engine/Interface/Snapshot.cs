namespace Tarnmere.Engine.Interface;

/// <summary>The finished frame as a picture.</summary>
public static class Snapshot
{
    /// <summary>
    /// What the player sees in the window now. Call it after <see cref="Wait.EndOfFrame"/>, when the frame is complete, and dispose of
    /// the picture's texture when it is no longer shown.
    /// </summary>
    public static Sprite Take()
    {
        var canvas = Host.Current.Canvas;
        var texture = canvas.Painter.Graphics.Capture(canvas.Window);
        texture.Name = "snapshot";
        return new Sprite(texture, 0, 0, texture.Width, texture.Height, canvas.WindowSize) { Name = "snapshot" };
    }
}
