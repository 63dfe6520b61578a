using System.Text.Json;
using Tarnmere.Engine.Storage;
using Tarnmere.Engine.Tweens;
using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Playtest;

namespace Tarnmere.Game.Tests.Playtest;

public sealed class PlaytestTests
{
    readonly StringWriter _output = new();

    static PlayerDataManager Player => PlayerDataManager.Inst;

    [Fact]
    public void AShortRunPasses()
    {
        var disk = new MemoryDisk();
        var steady = Play("--days 2", disk);
        Assert.False(steady.HasFailed, _output.ToString());
        // Level 8 to 12, depending on luck.
        Assert.True(steady.Level >= 8, _output.ToString());

        // Slow loads, hasty clicks and untimely pop-ups, where some activities are open.
        var monkey = Play("--player monkey --days 1", disk, mostSeconds: 15 * 60);
        Assert.False(monkey.HasFailed, _output.ToString());
    }

    [Theory]
    [InlineData("steady", 1, 0f)]
    [InlineData("monkey", 2, 1f)]
    public void TheTutorialEndsAlthoughTheGameIsQuitAtEveryStep(string player, int seed, float secondsIntoStep)
    {
        HashSet<ForceGuideStep> interrupted = [];
        var report = Play($"--player {player} --seed {seed} --level 8", started: session => Shell.inst.StartTask(QuitAtNewStep(session)));
        Assert.False(report.HasFailed, _output.ToString());
        Assert.Contains(ForceGuideStep.FinalOver, interrupted);
        // Only a step that lasts for less than the time before the quit can be missed.
        if (secondsIntoStep == 0) Assert.Empty(Enum.GetValues<ForceGuideStep>().Except(interrupted));

        IEnumerator<Wait> QuitAtNewStep(Session session)
        {
            yield return Wait.Until(() => Shell.inst.LoadHomeOver && interrupted.Add(Player.ForceGuideStep));
            if (secondsIntoStep > 0) yield return Wait.Seconds(secondsIntoStep);
            session.Backend.IsClosed = true;
        }
    }

    [Fact]
    public void TheSameSeedPlaysTheSameGame()
    {
        string Actions(int seed)
        {
            _output.GetStringBuilder().Clear();
            Play($"--player monkey --level 3 --verbose --seed {seed}");
            // The last line tells how long it took.
            return string.Join('\n', _output.ToString().Split('\n').SkipLast(2));
        }

        var first = Actions(4);
        Assert.Equal(first, Actions(4));
        Assert.NotEqual(first, Actions(5));
    }

    [Fact]
    public void AKeptSaveIsPlayedOn()
    {
        var (folder, disk) = (Directory.CreateTempSubdirectory().FullName, new MemoryDisk());
        Play("--level 3", disk);
        DataFolder.Write(disk, folder);
        var report = Play("--level 4", DataFolder.Read(folder));
        Directory.Delete(folder, recursive: true);

        var json = JsonDocument.Parse(report.ToJson()).RootElement;
        Assert.Equal("level day levels aquariums activities visits sideBoards finished windowsSeen errors deadEnds",
            string.Join(' ', json.EnumerateObject().Select(static p => p.Name)));
        Assert.Equal(4, Assert.Single(json.GetProperty("levels").EnumerateArray()).GetProperty("level").GetInt32());
        Assert.False(report.HasFailed, _output.ToString());
    }

    [Fact, ExpectsError("planted")]
    public void ALoggedErrorFails() => AssertFinds("Error: planted", static () => Log.Error("planted"));

    [Fact]
    public void AFrozenScreenIsADeadEnd() => AssertFinds("Dead end: Nothing has changed", static () => Pointer.HoldBack());

    [Fact]
    public void AGrantThatIsNeverShownFails() => AssertFinds("Error: The gem counter", static () => Player.AddMoney(1, AttrType.gem, RefreshUI: false));

    [Fact]
    public void AStartThatChangesTheSaveFails()
    {
        Play("--level 2", started: static session => session.Host.Scenes.Loaded.Listen(static _ => Player.AddMoney(1, AttrType.gold, RefreshUI: true)));
        Assert.Contains("Error: The restart changed", _output.ToString());
    }

    /// <summary>Plants a fault half a minute into the first visit.</summary>
    void AssertFinds(string expected, Action plant)
    {
        var report = Play("--level 4", started: session => session.Host.Root.After(30, plant));
        Assert.True(report.HasFailed);
        Assert.Contains(expected, _output.ToString());
        Assert.Contains("--seed 1", _output.ToString());
    }

    Report Play(string arguments, IDisk? disk = null, Action<Session>? started = null, double mostSeconds = double.PositiveInfinity) =>
        new Playthrough(Options.Parse(arguments.Split(' ')), disk ?? new MemoryDisk(), _output) { Started = started, MostSeconds = mostSeconds }.Play();
}
