namespace Tarnmere.Game.Data.Boards;

/// <summary>An item that the player got as a card.</summary>
/// <param name="IsShownNow">The line of customers makes room for it at once.</param>
public readonly record struct MergeCard(int Id, bool IsShownNow);
