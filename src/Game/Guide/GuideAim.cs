namespace Tarnmere.Game.Guide;

/// <summary>What the overlay asks the player to do right now, in canvas units. Following it needs nothing but the pointer.</summary>
/// <param name="From">Where to tap, or where a drag begins.</param>
/// <param name="To">Where a drag ends.</param>
/// <param name="Hole">Null when the mask has none.</param>
public readonly record struct GuideAim(GuideGesture Gesture, Vector2 From, Vector2 To, Rect? Hole);
