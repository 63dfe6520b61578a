namespace Tarnmere.Game.Core;

/// <summary>Two numbers that belong together, such as a prosperity and what it brings ("190=12").</summary>
public struct SerializeFloatVector2(float x, float y)
{
    public float x = x;
    public float y = y;

    public float this[int index]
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
