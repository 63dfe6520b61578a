namespace Tarnmere.Game.Data.Format;

/// <summary>The records of a save file (MS-NRBF, section 2.1.2.1).</summary>
enum RecordCode : byte
{
    Header = 0,
    ClassLikeEarlier = 1,
    PlatformClass = 4,
    Class = 5,
    Text = 6,
    Array = 7,
    Primitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    FewNulls = 13,
    Nulls = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
}

/// <summary>What kind of value a member or an array holds (MS-NRBF, section 2.1.2.2).</summary>
enum ValueCode : byte { Primitive = 0, Text = 1, Object = 2, PlatformClass = 3, Class = 4, ObjectArray = 5, TextArray = 6, PrimitiveArray = 7 }

/// <summary>The simple values that occur in saves (MS-NRBF, section 2.1.2.3).</summary>
enum PrimitiveCode : byte { None = 0, Boolean = 1, Double = 6, Int32 = 8, Single = 11, DateTime = 13 }

/// <summary>The shapes of an array (MS-NRBF, section 2.4.1.1).</summary>
enum ArrayCode : byte { Single = 0, Jagged = 1, Rectangular = 2 }
