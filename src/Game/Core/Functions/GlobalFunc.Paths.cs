namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    /// <summary>A point of a quadratic Bezier curve; <paramref name="t"/> runs from 0 to 1.</summary>
    public static Vector2 Bezier2(Vector2 start, Vector2 control, Vector2 end, float t) =>
        Vector2.Lerp(Vector2.Lerp(start, control, t), Vector2.Lerp(control, end, t), t);

    /// <summary>A point of a cubic Bezier curve.</summary>
    public static Vector2 Bezier3(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, float t) =>
        Vector2.Lerp(Bezier2(start, control1, control2, t), Bezier2(control1, control2, end, t), t);

    /// <summary>Samples the curve, excluding its start and including its end.</summary>
    public static Vector2[] Bezier2Path(int count, Vector2 start, Vector2 control, Vector2 end)
    {
        var path = new Vector2[count];
        for (var i = 0; i < count; i++) path[i] = Bezier2(start, control, end, (i + 1f) / count);
        return path;
    }

    /// <inheritdoc cref="Bezier2Path"/>
    public static Vector2[] Bezier3Path(int count, Vector2 start, Vector2 control1, Vector2 control2, Vector2 end)
    {
        var path = new Vector2[count];
        for (var i = 0; i < count; i++) path[i] = Bezier3(start, control1, control2, end, (i + 1f) / count);
        return path;
    }

    /// <summary>Both numbers from 0 to 1.</summary>
    public static Vector2 GetRandomV2() => new(Chance.Value, Chance.Value);

    /// <summary>Adds directions that point all around, each into the quarter after the one before.</summary>
    public static void GenerateRandomDirs(List<Vector2> dirs, int count)
    {
        for (var i = 0; i < count; i++) dirs.Add(GetRandomV2() * new Vector2(i % 4 is 0 or 3 ? 1 : -1, i % 4 < 2 ? 1 : -1));
    }

    /// <summary>Adds directions that point downwards, in turn to the left and to the right.</summary>
    public static void GenerateRandomDirsDownHalf(List<Vector2> dirs, int count)
    {
        for (var i = 0; i < count; i++) dirs.Add(GetRandomDirDownHalf(i));
    }

    internal static Vector2 GetRandomDirDownHalf(int index) => GetRandomV2() * new Vector2(index % 2 == 0 ? -1 : 1, -1);
}
