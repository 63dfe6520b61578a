namespace Tarnmere.Game.Progress.Flights;

/// <summary>What an icon brings to its target.</summary>
/// <param name="Id">Of the item, fish or decoration; 0 for everything else.</param>
/// <param name="IsFirst">Whether it is the first icon of its burst.</param>
public readonly record struct Landing(int Id, int Amount, bool IsFirst);
