using Tarnmere.Engine.Storage;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App;

/// <summary>Shows notices about save problems: damaged files, a full disk, unsaved progress when quitting.</summary>
static class SaveNotices
{
    const int MostParts = 3;

    /// <summary>Called when all progress has been read and the texts are loaded.</summary>
    public static void Begin()
    {
        var host = Host.Current;
        ReportDamage("Save_Lost", host.Saves.Damaged.Where(static f => !f.IsReplaced));
        ReportDamage("Save_Replaced", host.Saves.Damaged.Where(static f => f.IsReplaced));
        host.Saves.ProblemChanged.Listen(ReportProblem);
        ReportProblem(host.Saves.Problem);
        host.MayQuit = SaveOrWarn;
    }

    static void ReportDamage(string key, IEnumerable<DamagedFile> files)
    {
        var parts = files.Select(static f => Text($"Save_Part_{Path.GetFileNameWithoutExtension(f.Name)}")).ToList();
        if (parts.Count > 0) Tell(Text(key).Replace("{0}", string.Join(", ", parts.Take(MostParts)) + (parts.Count > MostParts ? " ..." : "")));
    }

    static void ReportProblem(SaveProblem problem)
    {
        if (problem != SaveProblem.None) Tell(Text(problem == SaveProblem.DiskFull ? "Save_Full" : "Save_Refused"));
    }

    static bool SaveOrWarn()
    {
        var host = Host.Current;
        PlayerDataManager.Inst.SaveAll();
        if (host.Saves.Flush()) return true;
        // Closing the window again while the warning is shown quits.
        host.MayQuit = null;
        Notice.Ask(Text("Save_Title"), Text("Save_Unsaved"), (Text("Save_Stay"), () => host.MayQuit = SaveOrWarn), (Text("Save_QuitAnyway"), host.QuitAnyway));
        return false;
    }

    static void Tell(string text) => Notice.Tell(Text("Save_Title"), text, Text("Save_Ok"));

    static string Text(string key) => UILocalization.GetTranslate(key);
}
