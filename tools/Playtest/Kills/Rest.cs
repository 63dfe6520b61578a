namespace Tarnmere.Playtest.Kills;

/// <summary>The game between two actions.</summary>
/// <param name="Action">The one that led here.</param>
/// <param name="Place">Where the next action takes place.</param>
/// <param name="IsInVideo">A video is showing. Watching it is an action of its own, also one that doubles a reward.</param>
sealed record Rest(int Frame, string Action, string Place, bool IsInVideo, Holdings Holdings);
