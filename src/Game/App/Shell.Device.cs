namespace Tarnmere.Game.App;

// What screen and device are like. The game always has a column of its own as wide as the canvas, without a notch.
public sealed partial class Shell
{
    const long LeastMemory = 3001L << 20;

    /// <summary>Size of the canvas in its units. The height changes with the window.</summary>
    public float CanvasWidth => Host.Canvas.Size.X;
    public float CanvasHeight => Host.Canvas.Size.Y;

    /// <summary>Has too little memory for effects that only please the eye.</summary>
    public bool bIsLowQualityDevice { get; } = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < LeastMemory;

    public float GetCanvasHeight() => CanvasHeight;

    public bool GetDeviceQualityIsLow() => bIsLowQualityDevice;
}
