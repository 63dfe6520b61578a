namespace Tarnmere.Engine;

/// <summary>A repeatable source of random numbers (xoshiro256**).</summary>
public sealed class RandomSource
{
    ulong _a, _b, _c, _d;

    public RandomSource(ulong seed)
    {
        // Splitmix spreads a small seed over the whole state.
        ulong Next()
        {
            var z = seed += 0x9E3779B97F4A7C15;
            z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return z ^ (z >> 31);
        }
        (_a, _b, _c, _d) = (Next(), Next(), Next(), Next());
    }

    public ulong NextBits()
    {
        var result = ulong.RotateLeft(_b * 5, 7) * 9;
        var t = _b << 17;
        _c ^= _a;
        _d ^= _b;
        _b ^= _c;
        _a ^= _d;
        _c ^= t;
        _d = ulong.RotateLeft(_d, 45);
        return result;
    }

    /// <summary>From 0 up to but not including 1.</summary>
    public double NextDouble() => (NextBits() >> 11) * (1.0 / (1ul << 53));

    /// <summary>
    /// A whole number from <paramref name="from"/> up to but not including <paramref name="to"/>; <paramref name="from"/> when the range is
    /// empty.
    /// </summary>
    public int Range(int from, int to) => to <= from ? from : (int)(from + (long)(NextDouble() * ((long)to - from)));

    /// <summary>A number between both ends, ends included.</summary>
    public float Range(float from, float to) => from + (to - from) * (float)((NextBits() >> 11) / (double)((1ul << 53) - 1));
}

/// <summary>Random draws of the running <see cref="Host"/>.</summary>
public static class Chance
{
    /// <summary>A whole number from <paramref name="from"/> up to but not including <paramref name="to"/>.</summary>
    public static int Range(int from, int to) => Host.Current.Random.Range(from, to);

    /// <summary>A number between both ends, ends included.</summary>
    public static float Range(float from, float to) => Host.Current.Random.Range(from, to);

    /// <summary>A number from 0 to 1.</summary>
    public static float Value => Host.Current.Random.Range(0f, 1f);

    /// <summary>One entry of a list, each with the same chance. The list must not be empty.</summary>
    public static T Pick<T>(IReadOnlyList<T> list) => list[Host.Current.Random.Range(0, list.Count)];
}
