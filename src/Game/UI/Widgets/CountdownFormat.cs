namespace Tarnmere.Game.UI.Widgets;

/// <summary>How a <see cref="CountdownLabel"/> writes the time left.</summary>
public enum CountdownFormat
{
    /// <summary>"2d 5h"; the last day like <see cref="Hours"/>.</summary>
    Days,

    /// <summary>"01:30:05"</summary>
    Hours,

    /// <summary>"90:05"</summary>
    Minutes,
}
