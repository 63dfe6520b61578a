namespace Tarnmere.Game.Core;

/// <summary>Two whole numbers that belong together, most often an id and its count. A table writes them as "300101=2"; saves hold them too.</summary>
[Serializable]
public record struct SerializeVector2(int x, int y)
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

    public override readonly string ToString() => $"{x},{y}";

    internal static IndexOutOfRangeException Outside(int index) => new($"A pair has the indices 0 and 1, not {index}.");
}
