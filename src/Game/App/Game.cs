using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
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
        new Node("shell", host.Root).Add<Shell>().Begin();
    }

    static void AskAboutTables(MissingTables missing)
    {
        var names = string.Join(", ", missing.Names.Take(3)) + (missing.Names.Count > 3 ? " ..." : "");
        Notice.Ask("Something is missing", $"Some files of the game could not be read ({names}). Please try again, or install the game anew.",
            ("Retry", missing.Retry), ("Quit", missing.Quit));
    }
}
