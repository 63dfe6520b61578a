using Tarnmere.Engine.Storage;

namespace Tarnmere.Playtest.Kills;

/// <summary>Kills a playing process again and again, and checks that each next start holds a state from between two actions.</summary>
sealed class KillRun(Options options, TextWriter output)
{
    /// <summary>How many actions before the kill the victim may have waited for the disk.</summary>
    const int LongestUnsafeStretch = 30;

    /// <summary>Lives in a row in which the bot may find nothing to do.</summary>
    const int MostIdleLives = 20;

    const int LongestDelayMilliseconds = 25;

    /// <summary>A kill during a save tries the storage; one right after it tries whether the game may be saved in any frame.</summary>
    static readonly Victim.Moment[] Moments = [Victim.Moment.WithoutSave, Victim.Moment.DuringSave, Victim.Moment.AfterSave, Victim.Moment.AfterSave];

    readonly RandomSource _random = new((ulong)options.Seed);
    readonly SortedDictionary<string, int> _killsByPlace = [];
    readonly string _folder = options.Keep ?? Directory.CreateTempSubdirectory("tarnmere-kills-").FullName;
    DateTime _time;
    int _kills, _killsInWrite, _mostUndone;

    /// <summary>The length of a rehearsal.</summary>
    public int ActionsPerLife { get; init; } = 250;

    /// <summary>Called with the folder's files after each kill. Tests plant faults with it.</summary>
    public Action<IDisk>? Killed { get; init; }

    /// <summary>Returns whether every start was whole.</summary>
    public bool Play(IDisk start)
    {
        if ((options.Level ?? options.Days) != null && new Playthrough(options, start, output).Play().HasFailed) return false;
        DataFolder.Write(start, _folder);
        _time = new Playthrough(options with { Start = (options.Level ?? options.Days) == null ? options.Start : null }, start, output).FirstDay;
        List<string> faults = [];
        for (var idleLives = 0; _kills < options.Kills && faults.Count == 0; idleLives++)
        {
            var before = _kills;
            faults = LiveAndDie();
            if (_kills > before) idleLives = 0;
            else if (idleLives >= MostIdleLives) faults.Add("The bot finds nothing to do.");
        }
        foreach (var fault in faults) output.WriteLine($"Error: {fault}");
        output.WriteLine($"{(faults.Count > 0 ? "FAILED" : "Passed")}: --seed {options.Seed}, {_kills} kills "
            + $"({string.Join(", ", _killsByPlace.Select(static place => $"{place.Key} {place.Value}"))}), {_killsInWrite} of them during a write; "
            + $"at most {_mostUndone} actions were undone");
        if (faults.Count > 0 || options.Keep != null) output.WriteLine($"The save is kept: XDG_DATA_HOME={Path.GetFullPath(_folder)} ./play");
        else Directory.Delete(_folder, recursive: true);
        return faults.Count == 0;
    }

    /// <summary>Rehearses a life, has the victim play it, and starts the game on what is left. Returns the faults.</summary>
    List<string> LiveAndDie()
    {
        _time = _time.AddMinutes(_random.Range(60, 900));
        var seed = _random.Range(0, int.MaxValue);
        var rehearsal = new Life(options.Player, seed, _time) { MostActions = ActionsPerLife };
        rehearsal.Play(DataFolder.Read(_folder));
        // The clock guard lets time run on while the clock is behind the save; the next life begins after it. A frame's time does not count.
        if (rehearsal.EndTime > _time.AddSeconds(1))
        {
            _time = rehearsal.EndTime;
            return rehearsal.Errors;
        }
        var rests = rehearsal.Rests;
        if (rehearsal.Errors.Count > 0 || ChooseAction(rests) is not { } action) return rehearsal.Errors;

        var (before, after) = (rests[action], rests[action + 1]);
        var safe = Math.Max(0, action - _random.Range(0, LongestUnsafeStretch));
        var chosenFrame = ChooseFrame(rehearsal, before, after);
        var when = Moments[_random.Range(0, Moments.Length)];
        var plan = new Victim.Plan(_folder, options.Player, seed, _time, rests[safe].Frame, chosenFrame, when, after.Frame);
        var (restFrame, errors) = Victim.StartAndKill(plan, _random.Range(0, LongestDelayMilliseconds));
        _kills++;
        _killsByPlace[before.Place] = _killsByPlace.GetValueOrDefault(before.Place) + 1;
        var moment = $"kill {_kills}, {before.Place}: {after.Action}, frame {chosenFrame - before.Frame} of {after.Frame - before.Frame}, {when}";
        if (options.IsVerbose) output.WriteLine(moment);
        if (errors != "") return [moment, errors];
        if (restFrame == null || restFrame < before.Frame) return [moment, "The process did not play the rehearsed game."];
        var faults = CheckStart(seed, rests[(when == Victim.Moment.AfterSave ? action : safe)..(action + 2)]);
        return faults.Count == 0 ? faults : [moment, .. faults];
    }

    /// <summary>The rest before an action that changes something, in the place that has had the fewest kills.</summary>
    int? ChooseAction(List<Rest> rests)
    {
        var actions = Enumerable.Range(0, Math.Max(0, rests.Count - 1)).Where(i => !rests[i].Holdings.AreSameAs(rests[i + 1].Holdings))
            .GroupBy(i => rests[i].Place).MinBy(place => _killsByPlace.GetValueOrDefault(place.Key))?.ToList();
        return actions?[_random.Range(0, actions.Count)];
    }

    /// <summary>Mostly one right after an input: an action's last frames are only the wait for rest.</summary>
    int ChooseFrame(Life life, Rest before, Rest after)
    {
        var inputs = life.ActionFrames.Where(frame => frame > before.Frame && frame < after.Frame).DefaultIfEmpty(before.Frame + 1).ToList();
        var input = inputs[_random.Range(0, inputs.Count)];
        return input + (int)(Math.Pow(_random.NextDouble(), 3) * (after.Frame - input));
    }

    /// <param name="allowed">The states that the start may find, oldest first.</param>
    List<string> CheckStart(int seed, List<Rest> allowed)
    {
        var disk = DataFolder.Open(_folder);
        if (disk.Names.Any(static name => name == "commit" || name.EndsWith(".new", StringComparison.Ordinal))) _killsInWrite++;
        Killed?.Invoke(disk);
        var restart = new Life(options.Player, seed, _time) { Rested = static _ => throw new VisitEndedException() };
        restart.Play(disk);
        if (restart.Errors.Count > 0) return restart.Errors;
        if (restart.Rests is not [{ Holdings: var found }]) return ["The next start does not come to rest."];
        var match = allowed.FindLastIndex(rest => rest.Holdings.AreSameAs(found) || restart.BeforeHandOut?.AreSameAs(rest.Holdings) == true);
        if (match >= 0)
        {
            _mostUndone = Math.Max(_mostUndone, allowed.Count - 2 - match);
            return [];
        }
        var (nearest, difference) = allowed.Select(rest => (rest, found.DifferenceTo(rest.Holdings))).MinBy(static entry => entry.Item2.Count);
        return [$"The next start is no state between two actions. Against the one after \"{nearest.Action}\":\n    {string.Join("\n    ", difference)}"];
    }
}
