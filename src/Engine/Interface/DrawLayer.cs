namespace Tarnmere.Engine.Interface;

/// <summary>
/// Makes each child of its node a stacking context: what a <see cref="NestedOrder"/> lifts inside one child stays below the later children.
/// The root of the tree always works this way.
/// </summary>
public sealed class DrawLayer : Component;
