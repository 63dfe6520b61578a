namespace Tarnmere.Engine.Text;

/// <summary>An incremental 64-bit hash: the cache key of rendered texts, so that the strings need not be kept.</summary>
internal static class TextHash
{
    public const ulong Start = 0x9E3779B97F4A7C15;

    public static ulong Add(ulong hash, ulong value)
    {
        // Both halves of a long product, so that every bit reaches every other.
        var low = Math.BigMul(hash ^ value, 0xD6E8FEB86659FD93, out var rest);
        return low ^ rest ^ 0xA0761D6478BD642F;
    }

    public static ulong Add(ulong hash, float value) => Add(hash, BitConverter.SingleToUInt32Bits(value));
}
