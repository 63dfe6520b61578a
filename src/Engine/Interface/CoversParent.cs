namespace Tarnmere.Engine.Interface;

/// <summary>Scales its node so that it covers the parent whatever the window's shape: for scenes that were drawn at one size.</summary>
public sealed class CoversParent : Component
{
    protected override void OnEnable() => Fit();
    protected internal override void OnAnimate() => Fit();

    void Fit()
    {
        if (Node.Parent is not { } parent || Node.Width <= 0 || Node.Height <= 0) return;
        Node.Scale = new Vector2(Math.Max(parent.Width / Node.Width, parent.Height / Node.Height));
    }
}
