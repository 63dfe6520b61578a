using System.Text;
using Tarnmere.Engine.Storage;

namespace Tarnmere.Engine.Assets;

/// <summary>Names for built files: equal bytes have equal names, so a name verifies its file.</summary>
public static class ContentHash
{
    public static string Of(ReadOnlySpan<byte> bytes) => Sha256.Of(bytes)[..32];
    public static string Of(string text) => Of(Encoding.UTF8.GetBytes(text));
    public static string OfFile(string path) => Of(File.ReadAllBytes(path));
}
