namespace Tarnmere.Game.UI;

/// <summary>Nothing to see, but it catches every click in its area: the blocker over a frozen screen.</summary>
public sealed class Empty4Cast : TouchArea;
