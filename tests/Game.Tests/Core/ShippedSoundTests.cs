using System.Reflection;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Core;

/// <summary>The sounds that the game comes with.</summary>
public sealed class ShippedSoundTests : EngineFixture
{
    [Fact]
    public void EverySoundThatCodeNamesIsThere()
    {
        Host.Assets.OpenShipped();
        var sounds = typeof(ConstData).GetFields(BindingFlags.Public | BindingFlags.Static).Where(static f => f.IsLiteral)
            .Select(static f => f.GetRawConstantValue() as string).Where(static a => a?.EndsWith(".mp3") == true).ToArray();
        Assert.NotEmpty(sounds);
        // Some stand for a row of sounds, with {0} for the number.
        Assert.All(sounds, a => Assert.Contains(Host.Assets.In(a!.Split("{0}")[0]), found => found.EndsWith(a.Split("{0}")[^1])));
    }
}
