using System.Diagnostics;
using System.Globalization;
using System.Text;
using Tarnmere.Engine.Storage;

namespace Tarnmere.Engine.Tests.Storage;

/// <summary>A program that saves without a pause is killed at any moment, hundreds of times in a row.</summary>
public class KillTests
{
    const int Files = 4;
    const int Lanes = 6;
    const int KillsOfALane = 40;

    [Fact]
    public async Task AKilledGameFindsItsLastEventWhole()
    {
        // The machine's waits are what makes the moments differ, so several games may run side by side.
        var lanes = Enumerable.Range(0, Lanes).Select(lane => Task.Run(() => KillAgainAndAgain(new RandomSource((ulong)lane))));
        var events = await Task.WhenAll(lanes);
        Assert.All(events, count => Assert.True(count > KillsOfALane, $"only {count} events were saved in {KillsOfALane} lives"));
    }

    static async Task<int> KillAgainAndAgain(RandomSource random)
    {
        var folder = Directory.CreateTempSubdirectory("tarnmere-kill").FullName;
        var kept = 0;
        for (var life = 0; life < KillsOfALane; life++)
        {
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(KillTests).Assembly.Location, folder])
            {
                RedirectStandardOutput = true,
            })!;
            var found = (await game.StandardOutput.ReadLineAsync() ?? "nothing").Split(' ').Select(int.Parse).ToArray();
            var last = found.Max();
            Assert.True(last >= kept, $"event {kept} was on the disk, but life {life} found only {last}");
            Assert.Equal(Enumerable.Range(0, Files).Select(file => LastChange(file, last)), found);

            // Some lives end before their first event, most of them in the middle of a later one.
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

    static int Kept(string? line) => int.Parse(line!.TrimEnd('.'), CultureInfo.InvariantCulture);

    static bool Changes(int number, int file) => number % Files == file || number % (file + 2) == 0;

    static int LastChange(int file, int number)
    {
        while (number > 0 && !Changes(number, file)) number--;
        return number;
    }

    /// <summary>The game that is killed: tells what it finds, then saves event after event and tells which are kept.</summary>
    public static int Main(string[] arguments)
    {
        using var saves = new SaveFolder(new FolderDisk(arguments[0]));
        var found = Enumerable.Range(0, Files).Select(file => int.Parse(saves.Read($"{file}.save", Number) ?? "0", CultureInfo.InvariantCulture)).ToArray();
        Console.WriteLine(string.Join(' ', found));
        var padding = new string('x', 20_000);
        for (var number = found.Max() + 1; ; number++)
        {
            for (var file = 0; file < Files; file++)
                if (Changes(number, file)) saves.Save($"{file}.save", Encoding.UTF8.GetBytes($"{number} {padding}."));
            if (number % 3 != 0) saves.Update();
            else if (saves.Flush()) Console.WriteLine($"{number}.");
        }
    }

    static string Number(ReadOnlyMemory<byte> content) =>
        Encoding.UTF8.GetString(content.Span) is [.., '.'] text ? text.Split(' ')[0] : throw new FormatException("The file was cut off.");
}
