namespace Tarnmere.Game.UI;

/// <summary>How a window comes in.</summary>
public enum WindowAnim
{
    None = 0,

    /// <summary>The content pops up while the screen behind it darkens.</summary>
    PopUp = 1,

    /// <summary>Only the screen behind it darkens.</summary>
    FadeIn = 2,
}
