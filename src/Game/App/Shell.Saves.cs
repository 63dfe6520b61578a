using Tarnmere.Engine.Storage;

namespace Tarnmere.Game.App;

// What the player has to know of the saved progress.
public sealed partial class Shell
{
    /// <summary>Names the files that could not be read. Whoever would rather rescue them first can leave.</summary>
    IEnumerator<Wait> TellOfDamage()
    {
        var damaged = Host.Saves.Damaged;
        var names = string.Join(", ", damaged.Take(3).Select(static d => d.KeptAs)) + (damaged.Count > 3 ? " ..." : "");
        var outcome = damaged.All(static d => d.IsReplaced) ? "The last good copy takes its place." : "What has no good copy begins anew.";
        var hasAnswered = false;
        Notice.Ask("Saved progress was damaged", $"{outcome} The damaged files were kept: {names}.", ("Play on", () => hasAnswered = true), ("Quit", Host.Quit));
        yield return Wait.Until(() => hasAnswered);
    }

    void TellWhySavingFails(SaveProblem problem)
    {
        if (problem == SaveProblem.None) return;
        var reason = problem switch
        {
            SaveProblem.DiskFull => "The disk is full.",
            SaveProblem.NotAllowed => "The game may not write its folder.",
            _ => "The disk does not answer as it should.",
        };
        Notice.Ask("Progress cannot be saved", $"{reason} The game tries again until it works.", ("Play on", static () => { }), ("Quit", Host.Quit));
    }
}
