namespace Tarnmere.Game.Data.Format;

/// <summary>Stands for a record that is written elsewhere in the file.</summary>
sealed record Reference(int Id);
