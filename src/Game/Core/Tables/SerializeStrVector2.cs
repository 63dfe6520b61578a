namespace Tarnmere.Game.Core.Tables;

/// <summary>Two texts that belong together: the name of an icon and its folder ("300101=Fish"). Both are null where there is none.</summary>
[Serializable]
public struct SerializeStrVector2(string? x, string? y) : IEquatable<SerializeStrVector2>
{
    public string? x = x;
    public string? y = y;

    public string? this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, _ => throw SerializeVector2.Outside(index) };
        set
        {
            if (index == 0) x = value;
            else if (index == 1) y = value;
            else throw SerializeVector2.Outside(index);
        }
    }

    public static bool operator ==(SerializeStrVector2 a, SerializeStrVector2 b) => a.Equals(b);
    public static bool operator !=(SerializeStrVector2 a, SerializeStrVector2 b) => !a.Equals(b);

    public readonly bool Equals(SerializeStrVector2 other) => x == other.x && y == other.y;
    public override readonly bool Equals(object? other) => other is SerializeStrVector2 pair && Equals(pair);
    public override readonly int GetHashCode() => HashCode.Combine(x, y);
}
