namespace Tarnmere.Game.UI;

/// <summary>An invisible graphic over a frozen screen. The last button that is clicked meanwhile gets its click when the freeze ends.</summary>
public sealed class Empty4Cast : TouchArea
{
    protected override bool LetsClicksWait => true;
}
