using Tarnmere.Engine.Storage;

namespace Tarnmere.Engine.Tests.Storage;

public class Sha256Tests
{
    /// <summary>Unfinished writes and built content of other versions name these sums.</summary>
    [Fact]
    public void TheSumsAreThoseOfThePlatform()
    {
        var random = new RandomSource(1);
        foreach (var length in Enumerable.Range(0, 200).Append(100_000))
        {
            var content = Enumerable.Range(0, length).Select(_ => (byte)random.Range(0, 256)).ToArray();
#pragma warning disable RS0030 // The reference; tests run where it does.
            Assert.Equal(Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(content)), Sha256.Of(content));
#pragma warning restore RS0030
        }
    }
}
