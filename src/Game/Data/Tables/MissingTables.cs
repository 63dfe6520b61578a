namespace Tarnmere.Game.Data.Tables;

/// <summary>Tables that could not be read. The game cannot begin without them: it waits until somebody calls one of the two answers.</summary>
/// <param name="Names">The tables, for people ("Level").</param>
/// <param name="Retry">Reads them once more. What is still missing then is told again.</param>
/// <param name="Quit">Ends the game.</param>
public sealed record MissingTables(IReadOnlyList<string> Names, Action Retry, Action Quit);
