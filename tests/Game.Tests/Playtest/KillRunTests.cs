using Tarnmere.Engine.Storage;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Data.Player;
using Tarnmere.Playtest;
using Tarnmere.Playtest.Kills;

namespace Tarnmere.Game.Tests.Playtest;

public sealed class KillRunTests : IDisposable
{
    readonly StringWriter _output = new();
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    [Fact]
    public void AKilledGameStartsAsItWasBetweenTwoActions() => Assert.True(Play(new Options { Kills = 4, Level = 4 }), _output.ToString());

    [Fact]
    public void GemsThatNoActionPaidFail()
    {
        Assert.False(Play(new Options { Kills = 1 }, static disk =>
        {
            const string Name = "PlayerBaseData.save";
            var saves = new SaveFolder(disk);
            var player = saves.Read(Name, SaveFormat.Read<BaseData>)!;
            player.mPlayerMoney[AttrType.gem] += 1000;
            disk.Write(Name, SaveFormat.Write(player));
        }));
        Assert.Contains("+1 PlayerBaseData.mPlayerMoney[gem] = 10", _output.ToString());
    }

    bool Play(Options options, Action<IDisk>? killed = null) =>
        new KillRun(options with { Keep = _folder }, _output) { ActionsPerLife = 40, Killed = killed }.Play(new MemoryDisk());

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
