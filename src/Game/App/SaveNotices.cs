using Tarnmere.Engine.Storage;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App;

/// <summary>Shows notices about save problems: damaged files, a full disk, unsaved progress when quitting.</summary>
sealed class SaveNotices
{
    const int MostParts = 3;

    readonly Host _host = Host.Current;

    /// <summary>What the player is told about the present problem; null or gone when there is nothing to tell.</summary>
    Notice? _problem, _warning;

    SaveNotices()
    {
        var damaged = _host.Saves.Damaged;
        ReportDamage("Save_Lost", damaged.Where(static f => !f.IsReplaced));
        ReportDamage("Save_Replaced", damaged.Where(static f => f.IsReplaced && !f.CostsNothing));
        // Only alone: beside a loss it would contradict.
        if (damaged.Count > 0 && damaged.All(static f => f.CostsNothing)) Tell(Text("Save_NothingLost"));
        _host.Saves.ProblemChanged.Listen(ReportProblem);
        ReportProblem(_host.Saves.Problem);
        _host.MayQuit = SaveOrWarn;
    }

    /// <summary>Called when all progress has been read and the texts are loaded.</summary>
    public static void Begin() => _ = new SaveNotices();

    static void ReportDamage(string key, IEnumerable<DamagedFile> files)
    {
        var parts = files.Select(static f => Text($"Save_Part_{Path.GetFileNameWithoutExtension(f.Name)}")).ToList();
        if (parts.Count > 0) Tell(Text(key).Replace("{0}", string.Join(", ", parts.Take(MostParts)) + (parts.Count > MostParts ? " ..." : "")));
    }

    void ReportProblem(SaveProblem problem)
    {
        _problem?.Withdraw();
        if (problem != SaveProblem.None)
        {
            _problem = Tell(Text(problem == SaveProblem.DiskFull ? "Save_Full" : "Save_Refused"));
            return;
        }
        if (_warning is not { Exists: true }) return;
        _warning.Withdraw();
        _host.MayQuit = SaveOrWarn;
    }

    bool SaveOrWarn()
    {
        PlayerDataManager.Inst.SaveAll();
        if (_host.Saves.Flush()) return true;
        // Closing the window again while the warning is shown quits, unless that is the second half of a double click.
        _host.MayQuit = () => _warning is not { Exists: true, IsUnread: true };
        var startsAgain = _host.StartsAgain;
        _warning = Notice.Ask(Text("Save_Title"), Text("Save_Unsaved"),
            (Text("Save_Stay"), () => _host.MayQuit = SaveOrWarn), (Text("Save_QuitAnyway"), () => _host.QuitAnyway(startsAgain)));
        return false;
    }

    static Notice? Tell(string text) => Notice.Tell(Text("Save_Title"), text, Text("Save_Ok"));

    static string Text(string key) => UILocalization.GetTranslate(key);
}
