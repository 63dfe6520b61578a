namespace Tarnmere.Game.Data.Format;

/// <summary>A class as a file describes it.</summary>
sealed record ClassLayout(string Name, string[] Members, ValueCode[] Codes, PrimitiveCode[] Primitives);
