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
