namespace Tarnmere.Game.Core.Tables;

/// <summary>Two whole numbers that belong together, most often an id and its count. A table writes them as "300101=2"; saves hold them too.</summary>
[Serializable]
public struct SerializeVector2(int x, int y) : IEquatable<SerializeVector2>
{
    public int x = x;
    public int y = y;

    public int this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, _ => throw Outside(index) };
        set
        {
            if (index == 0) x = value;
            else if (index == 1) y = value;
            else throw Outside(index);
        }
    }

    public static bool operator ==(SerializeVector2 a, SerializeVector2 b) => a.Equals(b);
    public static bool operator !=(SerializeVector2 a, SerializeVector2 b) => !a.Equals(b);

    public readonly bool Equals(SerializeVector2 other) => x == other.x && y == other.y;
    public override readonly bool Equals(object? other) => other is SerializeVector2 pair && Equals(pair);
    public override readonly int GetHashCode() => HashCode.Combine(x, y);
    public override readonly string ToString() => $"{x},{y}";

    internal static IndexOutOfRangeException Outside(int index) => new($"A pair has the places 0 and 1, not {index}.");
}
