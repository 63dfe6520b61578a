namespace Tarnmere.Game.Core;

/// <summary>Two texts that belong together: the name of an icon and its folder ("300101=Fish"). Both are null where there is none.</summary>
[Serializable]
public record struct SerializeStrVector2(string? x, string? y)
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
}
