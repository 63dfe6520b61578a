namespace Tarnmere.Engine.Interface;

/// <summary>Clips drawing and hit testing below this node to its rectangle.</summary>
public sealed class ClipArea : Component;
