namespace Tarnmere.Game.App;

// Screen and device facts. The game always runs in a column as wide as the canvas, without a notch.
public sealed partial class Shell
{
    const long LeastMemory = 3001L << 20;

    public float CanvasHeight => Host.Canvas.Size.Y;

    /// <summary>Whether the device has too little memory for decorative effects.</summary>
    public bool bIsLowQualityDevice { get; } = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < LeastMemory;
}
