namespace Tarnmere.Game.Data;

/// <summary>The home scene's canvas size, for windows that scale with it. Not saved.</summary>
public sealed class UserData
{
    static readonly Holder<UserData> Holder = new(static () => new UserData());

    Vector2 _canvasSize;

    public static UserData Instance => Holder.Value;

    /// <summary>The canvas height relative to the reference height; 0 until the home scene has loaded.</summary>
    public float ScreeScaleY => _canvasSize.Y / 1280;

    public Vector2 GetCanvasSize() => _canvasSize;
    public void SetCanvasSize(float x, float y) => _canvasSize = new Vector2(x, y);
}
