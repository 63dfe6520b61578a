namespace Tarnmere.Game.Guide;

/// <summary>One step of a guide, for <see cref="GuideManager.Show"/>: points at a thing, says a line, waits for the action.</summary>
/// <param name="Target">What the hole frames and the finger points at; null for a step that only speaks.</param>
public sealed record GuideStep(Node? Target)
{
    /// <summary>The hole spans this one too.</summary>
    public Node? SecondTarget { get; init; }

    /// <summary>Size of the hole against that of a single target.</summary>
    public Vector2 HoleScale { get; init; } = Vector2.One;

    /// <summary>Off: the screen stays bright, but clicks still pass through the hole only.</summary>
    public bool Dims { get; init; } = true;

    public GuideGesture Gesture { get; init; } = GuideGesture.Tap;

    /// <summary>Zero for the mask's default.</summary>
    public Vector2 FingerOffset { get; init; }

    /// <summary>A row of the dialog table; 0 for none.</summary>
    public int Dialog { get; init; }

    /// <summary>Height of the bubble above the centre of the screen.</summary>
    public float DialogY { get; init; }

    public bool ShowsContinue { get; init; }

    /// <summary>Called once by a tap anywhere; the hole then lets no click through. Null when the player has to use the target itself.</summary>
    public Action? OnTap { get; init; }

    /// <summary>Seconds before a tap counts, so that the line is not skipped by accident.</summary>
    public float TapDelay { get; init; }
}
