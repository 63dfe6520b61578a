namespace Tarnmere.Game.Data.Format;

/// <summary>A class as files describe it.</summary>
/// <param name="IsOfTheGame">False for a class of the platform, such as a list.</param>
sealed record ClassLayout(string Name, bool IsOfTheGame, string[] Members, ValueKind[] Kinds);
