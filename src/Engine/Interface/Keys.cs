namespace Tarnmere.Engine.Interface;

/// <summary>Keys that went down in this frame. None while <see cref="Pointer.HoldBack"/> holds.</summary>
public static class Keys
{
    public static bool WentDown(Key key) => Host.Current.Canvas.Pointer.WentDownKey(key);

    /// <summary>The back key: Escape.</summary>
    public static bool BackWentDown => WentDown(Key.Escape);
}
