namespace Tarnmere.Engine.Interface;

/// <summary>Cuts everything below this node off at the edges of its rectangle, for the eye and for the pointer.</summary>
public sealed class ClipArea : Component;
