namespace Tarnmere.Game.Data.Format;

/// <summary>What kind of value a member or an array holds (MS-NRBF, section 2.1.2.2).</summary>
enum ValueCode : byte { Primitive = 0, Text = 1, Object = 2, PlatformClass = 3, Class = 4, ObjectArray = 5, TextArray = 6, PrimitiveArray = 7 }
