namespace Tarnmere.Playtest;

/// <summary>Unwinds whatever the bot is doing, from the frame in which the game quit or a failure was found.</summary>
sealed class VisitEndedException : Exception;
