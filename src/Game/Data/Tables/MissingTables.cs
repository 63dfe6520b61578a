namespace Tarnmere.Game.Data.Tables;

/// <summary>Tables that could not be read. The start waits until one of the two callbacks is called.</summary>
/// <param name="Names">The tables, for people ("Level").</param>
/// <param name="Retry">Reads them once more. What is still missing is reported again.</param>
/// <param name="Quit">Ends the game.</param>
public sealed record MissingTables(IReadOnlyList<string> Names, Action Retry, Action Quit);
