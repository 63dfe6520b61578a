using System.Security.Cryptography;
using System.Text;

namespace Tarnmere.ContentBuilder;

/// <summary>Names for content: equal bytes, equal name.</summary>
internal static class ContentHash
{
    public static string Of(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 16));
    public static string Of(string text) => Of(Encoding.UTF8.GetBytes(text));
}
