namespace Tarnmere.Game.Data.Format;

/// <summary>The shapes of an array (MS-NRBF, section 2.4.1.1).</summary>
enum ArrayCode : byte { Single = 0, Jagged = 1, Rectangular = 2 }
