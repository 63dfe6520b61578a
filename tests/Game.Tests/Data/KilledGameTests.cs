using System.Diagnostics;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Tests.Data;

/// <summary>A real process that trades without a pause is killed at any moment. Power cuts are tried in <see cref="SavingTests"/>.</summary>
public class KilledGameTests
{
    const int Lanes = 4, KillsOfALane = 5;

    [Fact]
    public async Task AKilledGameStartsWithTheStateBeforeOrAfter()
    {
        var lanes = Enumerable.Range(0, Lanes).Select(static lane => Task.Run(() => KillAgainAndAgain(new RandomSource((ulong)lane))));
        Assert.All(await Task.WhenAll(lanes), static trades => Assert.True(trades > KillsOfALane, $"only {trades} trades"));
    }

    static async Task<int> KillAgainAndAgain(RandomSource random)
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-trader").FullName;
        var kept = 0;
        for (var life = 0; life < KillsOfALane; life++)
        {
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(KilledGameTests).Assembly.Location, folder])
            {
                RedirectStandardOutput = true,
            })!;
            var found = (await game.StandardOutput.ReadLineAsync())!.Split(' ').Select(int.Parse).ToArray();
            Assert.Equal((Trader.Begin, 0), (found[0], found[1]));
            Assert.True(found[2] >= kept, $"trade {kept} was on the disk, life {life} found only {found[2]}");
            for (var wait = random.Range(0, 4); wait > 0; wait--) kept = Kept(await game.StandardOutput.ReadLineAsync());
            await Task.Delay(random.Range(0, 10));
            game.Kill();
            while (await game.StandardOutput.ReadLineAsync() is { } line)
                if (line.EndsWith('.')) kept = Kept(line);
            await game.WaitForExitAsync();
        }
        Directory.Delete(folder, recursive: true);
        return kept;
    }

    static int Kept(string? line) => int.Parse(line!.TrimEnd('.'));

    /// <summary>The game that is killed: tells its wealth, damaged files and trades, then trades on and tells what is kept.</summary>
    public static int Main(string[] arguments)
    {
        using var host = SavingTests.Restart(new FolderDisk(arguments[0]));
        if (Trader.Trades == 0) PlayerDataManager.Inst.AddMoney(Trader.Begin - Trader.Wealth, AttrType.gold, RefreshUI: false);
        Console.WriteLine($"{Trader.Wealth} {host.Saves.Damaged.Count} {Trader.Trades}");
        var random = new RandomSource((ulong)Trader.Trades);
        while (true)
        {
            Trader.Trade(random);
            host.RunFrame();
            if (Trader.Trades % 3 == 0 && host.Saves.Flush()) Console.WriteLine($"{Trader.Trades}.");
        }
    }
}
