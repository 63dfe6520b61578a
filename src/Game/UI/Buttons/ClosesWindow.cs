namespace Tarnmere.Game.UI.Buttons;

/// <summary>Marks the button that closes a window: a click on the dark beside the window counts as one on it, see <see cref="ClickBeside"/>.</summary>
public sealed class ClosesWindow : Component;
