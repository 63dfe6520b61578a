using System.Security.Cryptography;
using System.Text;

namespace Tarnmere.Engine.Assets;

/// <summary>Names for built files: equal bytes have equal names, so a name verifies its file.</summary>
public static class ContentHash
{
    public static string Of(ReadOnlySpan<byte> bytes) => Text(SHA256.HashData(bytes));
    public static string Of(string text) => Of(Encoding.UTF8.GetBytes(text));

    public static string OfFile(string path)
    {
        using var file = File.OpenRead(path);
        return Text(SHA256.HashData(file));
    }

    static string Text(ReadOnlySpan<byte> hash) => Convert.ToHexStringLower(hash[..16]);
}
