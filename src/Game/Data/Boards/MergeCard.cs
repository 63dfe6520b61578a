namespace Tarnmere.Game.Data.Boards;

/// <summary>A merge card that was just granted.</summary>
/// <param name="IsShownNow">The customer line shows it at once.</param>
public readonly record struct MergeCard(int Id, bool IsShownNow);
