namespace Tarnmere.Game.Progress.Flights;

/// <summary>What flies to a place outside the top bar; see <see cref="FlightTargets"/>.</summary>
public enum FlightGoal
{
    /// <summary>To the merge cards, or at home to the button that leads to the board.</summary>
    Items,

    /// <summary>To the fish card, or at home to the shop button.</summary>
    Fish,

    /// <summary>To the decoration card, or at home to the shop button.</summary>
    Decorations,

    /// <summary>To the aquarium button at home.</summary>
    Prosperity,

    /// <summary>To the task board.</summary>
    PotLids,

    /// <summary>To the panel of the merge pass.</summary>
    PassPoints,
}
