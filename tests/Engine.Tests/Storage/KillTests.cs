using System.Diagnostics;
using System.Globalization;
using System.Text;
using Tarnmere.Engine.Storage;

namespace Tarnmere.Engine.Tests.Storage;

/// <summary>A program that saves without a pause is killed at any moment, again and again.</summary>
public class KillTests
{
    const int Files = 4;

    /// <summary>Programs side by side, games in each of them, and how often each is killed.</summary>
    const int Programs = 6, Games = 4, Kills = 10;

    /// <summary>A killed program leaves the system's memory as it is, so no disk has to be waited for.</summary>
    static readonly string Place = Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath();

    [Fact]
    public async Task AKilledGameFindsItsLastEventWhole()
    {
        // The machine's waits are what makes the moments differ.
        var programs = Enumerable.Range(0, Programs).Select(seed => Task.Run(() => KillAgainAndAgain(new RandomSource((ulong)seed))));
        var events = await Task.WhenAll(programs);
        Assert.All(events.SelectMany(e => e), count => Assert.True(count > Kills, $"only {count} events were saved in {Kills} lives"));
    }

    static async Task<int[]> KillAgainAndAgain(RandomSource random)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Place, Path.GetRandomFileName())).FullName;
        var kept = new int[Games];
        for (var life = 0; life < Kills; life++)
        {
            using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(KillTests).Assembly.Location, folder])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            })!;
            // Some games end before their first event, most of them in the middle of a later one.
            var linesLeft = random.Range(Games, Games * 5);
            while (await program.StandardOutput.ReadLineAsync() is { } line)
            {
                // The last line may be cut off.
                if (line.EndsWith('.')) Take(line.TrimEnd('.').Split(' '), kept);
                if (--linesLeft != 0) continue;
                await Task.Delay(random.Range(0, 10));
                program.Kill();
            }
            await program.WaitForExitAsync();
        }
        Directory.Delete(folder, recursive: true);
        return kept;
    }

    /// <summary>"3 found 7 7 6 7" or "3 kept 9", as game 3 tells it.</summary>
    static void Take(string[] words, int[] kept)
    {
        var numbers = Array.ConvertAll(words[2..], static w => int.Parse(w, CultureInfo.InvariantCulture));
        ref var last = ref kept[int.Parse(words[0], CultureInfo.InvariantCulture)];
        if (words[1] == "found")
        {
            Assert.True(numbers.Max() >= last, $"event {last} was on the disk, but the next life found only {numbers.Max()}");
            Assert.Equal(Enumerable.Range(0, Files).Select(file => LastChange(file, numbers.Max())), numbers);
        }
        last = numbers.Max();
    }

    static bool Changes(int number, int file) => number % Files == file || number % (file + 2) == 0;

    static int LastChange(int file, int number)
    {
        while (number > 0 && !Changes(number, file)) number--;
        return number;
    }

    /// <summary>The program that is killed. Its input ends with the tests, however they end, and it does not go on without them.</summary>
    static void Main(string[] arguments)
    {
        for (var i = 0; i < Games; i++)
        {
            var game = i;
            new Thread(() => Play(game, Path.Combine(arguments[0], $"{game}"))) { IsBackground = true }.Start();
        }
        Console.In.ReadToEnd();
    }

    /// <summary>Tells what it finds, then saves event after event and tells which are kept.</summary>
    static void Play(int game, string folder)
    {
        using var saves = new SaveFolder(new FolderDisk(folder));
        var found = Enumerable.Range(0, Files).Select(file => int.Parse(saves.Read($"{file}.save", Number) ?? "0", CultureInfo.InvariantCulture)).ToArray();
        Console.WriteLine($"{game} found {string.Join(' ', found)}.");
        var padding = new string('x', 20_000);
        for (var number = found.Max() + 1; ; number++)
        {
            for (var file = 0; file < Files; file++)
                if (Changes(number, file)) saves.Save($"{file}.save", Encoding.UTF8.GetBytes($"{number} {padding}."));
            if (number % 3 != 0) saves.Update();
            else if (saves.Flush()) Console.WriteLine($"{game} kept {number}.");
        }
    }

    static string Number(ReadOnlyMemory<byte> content) =>
        Encoding.UTF8.GetString(content.Span) is [.., '.'] text ? text.Split(' ')[0] : throw new FormatException("The file was cut off.");
}
