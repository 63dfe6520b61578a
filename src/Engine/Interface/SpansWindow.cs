namespace Tarnmere.Engine.Interface;

/// <summary>
/// Makes a node that fills the column as wide as the window: what is anchored to its left or right edge frames a wide window too. To be seen
/// there, it needs <see cref="LeavesColumn"/>.
/// </summary>
public sealed class SpansWindow : Component
{
    protected override void OnEnable() => Fit();
    protected internal override void OnAnimate() => Fit();

    void Fit() => Node.SizeDelta = Node.SizeDelta with { X = 2 * Host.Canvas.SideWidth };
}
