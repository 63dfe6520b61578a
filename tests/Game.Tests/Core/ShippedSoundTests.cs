using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Core;

/// <summary>The sounds that the game comes with.</summary>
public sealed class ShippedSoundTests : EngineFixture
{
    [Fact]
    public void EveryShippedSoundIsUsedByCodeAndEveryUsedOneIsShipped()
    {
        Host.Assets.OpenShipped();
        var shipped = Host.Assets.In("Assets/").Where(IsSound).ToArray();
        // {0} stands for the number in a series of sounds.
        var used = StringsInCode().Where(IsSound).Select(static a => new Regex($"^{string.Join(@"\d+", a.Split("{0}").Select(Regex.Escape))}$")).ToArray();

        Assert.NotEmpty(shipped);
        Assert.All(shipped, sound => Assert.Contains(used, address => address.IsMatch(sound)));
        Assert.All(used, address => Assert.Contains(shipped, address.IsMatch));
    }

    static bool IsSound(string address) => address.EndsWith(".mp3", StringComparison.Ordinal);

    /// <summary>The string literals of the game's method bodies. A constant is among them only if some method uses it.</summary>
    static IEnumerable<string> StringsInCode()
    {
        using var assembly = new PEReader(File.OpenRead(typeof(ConstData).Assembly.Location));
        var metadata = assembly.GetMetadataReader();
        for (var handle = MetadataTokens.UserStringHandle(1); !handle.IsNil; handle = metadata.GetNextHandle(handle))
            yield return metadata.GetUserString(handle);
    }
}
