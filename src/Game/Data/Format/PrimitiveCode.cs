namespace Tarnmere.Game.Data.Format;

/// <summary>
/// The simple values that occur in saves (MS-NRBF, section 2.1.2.3). Older versions of the game refuse a file with another kind.
/// </summary>
enum PrimitiveCode : byte { None = 0, Boolean = 1, Double = 6, Int32 = 8, Single = 11, DateTime = 13 }
