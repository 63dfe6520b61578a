namespace Tarnmere.Game.UI;

/// <summary>An invisible graphic that catches every click in its area: the blocker over a frozen screen.</summary>
public sealed class Empty4Cast : TouchArea;
