using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Storage;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.App;

/// <summary>Where the game takes over from the program that made the engine.</summary>
public static class Game
{
    /// <summary>Opens the content and begins to read what the first screen needs. That takes no engine, only time.</summary>
    public static ContentFolder ReadAhead()
    {
        // Layouts name the game's classes.
        Vocabulary.Current.Add(typeof(Game).Assembly);
        var content = ContentFolder.OpenInstalled();
        content.ReadAhead(UIManager.kUIRootPath, WindowTypes.AddressOf(WindowType.LogoWnd));
        return content;
    }

    /// <summary>Called once, before the first frame.</summary>
    public static void Begin(Host host)
    {
        Vocabulary.Current.Add(typeof(Game).Assembly);
        TableManager.Inst.TablesMissing.Listen(AskAboutTables);
        BeginWithSavesInReach(host);
    }

    static void BeginWithSavesInReach(Host host)
    {
        if (!host.Saves.CanReach([Preferences.FileName, .. SectionFiles.Names]))
        {
            Notice.Ask("Your progress", "The folder with your saved game cannot be read. Nothing was changed. Please check its drive and its permissions.",
                ("Retry", () => BeginWithSavesInReach(host)), ("Quit", host.Quit));
            return;
        }
        try { new Node("shell", host.Root).Add<Shell>().Begin(); }
        catch (Exception failure) { TellOfFailedStart(failure); }
    }

    /// <summary>Any exception during the start ends here, so that the player never waits at the logo for ever.</summary>
    internal static void TellOfFailedStart(Exception failure)
    {
        Log.Failure("The start failed", failure);
        Notice.Ask("The game cannot start", $"Please try again. If it fails again, send us the file {CrashReportSetup.FileName} from the game's data folder.",
            ("Retry", Host.Current.Restart), ("Quit", Host.Current.Quit));
    }

    static void AskAboutTables(MissingTables missing)
    {
        var names = string.Join(", ", missing.Names.Take(3)) + (missing.Names.Count > 3 ? " ..." : "");
        Notice.Ask("Something is missing", $"Some files of the game could not be read ({names}). Please try again, or install the game anew.",
            ("Retry", missing.Retry), ("Quit", missing.Quit));
    }
}
