namespace Tarnmere.Game.Guide;

/// <summary>What the finger of a <see cref="GuideStep"/> does.</summary>
public enum GuideGesture
{
    None,
    Tap,

    /// <summary>From the first target to the second.</summary>
    Drag,

    /// <summary>Taps the corner of the speech bubble, to say that a tap goes on.</summary>
    TapBubble,
}
