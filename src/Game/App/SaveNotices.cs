using Tarnmere.Engine.Storage;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.App;

/// <summary>Tells the player what is wrong with the saved progress: files that were damaged, a disk that takes no more.</summary>
static class SaveNotices
{
    const int MostNames = 3;

    /// <summary>Called when all progress has been read, and there are texts to speak of it.</summary>
    public static void Begin()
    {
        var saves = Host.Current.Saves;
        if (saves.Damaged.Count > 0) TellOfDamage(saves.Damaged);
        saves.ProblemChanged.Listen(TellOfProblem);
        TellOfProblem(saves.Problem);
    }

    static void TellOfDamage(IReadOnlyList<DamagedFile> files)
    {
        var lost = files.Where(static f => !f.IsReplaced).ToList();
        var names = string.Join(", ", (lost.Count > 0 ? lost : files).Select(static f => f.Name).Take(MostNames));
        Tell(UILocalization.GetTranslate(lost.Count > 0 ? "Save_Lost" : "Save_Replaced").Replace("{0}", names));
    }

    static void TellOfProblem(SaveProblem problem)
    {
        if (problem != SaveProblem.None) Tell(UILocalization.GetTranslate(problem == SaveProblem.DiskFull ? "Save_Full" : "Save_Refused"));
    }

    static void Tell(string text) => Notice.Tell(UILocalization.GetTranslate("Save_Title"), text, UILocalization.GetTranslate("Save_Ok"));
}
