using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.App.Settings;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;

namespace Tarnmere.Screen.Tests;

/// <summary>Starts the whole game and finds their way by what they see.</summary>
sealed class Visitor : IDisposable
{
    /// <summary>More than any start takes when there is no film.</summary>
    const double SecondsWithoutFilm = 5, SecondsWithFilm = 30;

    readonly Player _player;
    readonly Action<string> _see;
    readonly List<string> _errors = [];

    /// <param name="see">Called at each station with its name.</param>
    public Visitor(Player player, Action<string>? see = null)
    {
        (_player, _see) = (player, see ?? (static _ => { }));
        Log.Sink = (level, text) =>
        {
            if (level == LogLevel.Error) _errors.Add(text);
        };
        player.Host.Assets.OpenInstalled(Path.Combine(Path.GetTempPath(), "no-downloads"));
        Tarnmere.Game.App.Game.Begin(player.Host);
    }

    /// <summary>What went wrong and must not have: failures and damaged files.</summary>
    public IEnumerable<string> Complaints => [.. _errors, .. _player.Host.Saves.Damaged.Select(static f => f.Name)];

    static bool IsAtHome => Shell.inst.CurScene == SceneType.Home && !UIManager.Inst.IsWndOpen(WindowType.LogoWnd);

    public void ComeHome(bool seesFilm) => _player.Until(static () => IsAtHome, seesFilm ? SecondsWithFilm : SecondsWithoutFilm);

    public void ComeHomeWithoutPatience(bool skipsGreetings = true)
    {
        _player.Until(static () => Find(WindowType.LogoWnd, "mLogoObj/mSliderTf")?.GetBelow<Label>() is { Text: not "" });
        _see("logo");
        _player.Until(static () => Find(WindowType.LogoWnd, "mFirstEnterObj/mSkipBtn") is { Active: true });
        _player.Click(Find(WindowType.LogoWnd, "mFirstEnterObj/mSkipBtn")!);
        _see("film");
        if (skipsGreetings) SkipGreetings();
        _player.Click(Find(WindowType.LogoWnd, "mFirstEnterObj/mSkipFistEnterBtn")!);
        ComeHome(seesFilm: false);
    }

    /// <summary>Looks into the settings and chooses another language there.</summary>
    public void Choose(LanguageEnum language)
    {
        var gear = UIManager.Inst.mTopUI!.mSettingBtn.Node;
        _player.Until(static () => !Shell.inst.LockHomeUI);
        _player.WaitForRest(gear);
        _see("home");
        _player.Click(gear);
        _player.Until(static () => UIManager.Inst.IsWndOpen(WindowType.SettingWnd));
        var settings = UIManager.Inst.GetWindow(WindowType.SettingWnd)!.Node;
        var title = settings.Find("mWindowContent")!.GetBelow<Label>()!;
        _player.WaitForRest(title.Node);
        _see("settings");
        _player.Click(settings.Find("mWindowContent/mLanguageBtn")!);

        var languages = new List<LanguageItem>();
        settings.CollectBelow(languages);
        _player.Click(languages.Find(l => l.language == language)!.Node);
        _see("languages");
        _player.Click(settings.Find("mLanguaglePanel/mCloseBtn")!);
        _player.WaitForRest(title.Node);
        _see("settings-translated");
        Assert.Equal(_player.Host.Texts.Table!.Find("Setting_Title", language.ToString()), title.Text);
        _player.Click(settings.Find("mWindowContent/mCloseBtn")!);
        _player.Until(static () => !UIManager.Inst.IsWndOpen(WindowType.SettingWnd));
    }

    /// <summary>Presses the back key at home.</summary>
    /// <returns>The button that ends the game.</returns>
    public Node AskToLeave()
    {
        _player.Until(static () => !Shell.inst.LockHomeUI);
        _player.PressKey(Key.Escape);
        _player.Until(static () => UIManager.Inst.IsWndOpen(WindowType.ConfirmWnd));
        var leave = Find(WindowType.ConfirmWnd, "mWindowContent/mCertainBtn")!;
        _player.WaitForRest(leave);
        _see("question");
        return leave;
    }

    public void Dispose() => _player.Dispose();

    /// <summary>Drops the talk, the offers and the guides with which home greets a new player.</summary>
    static void SkipGreetings()
    {
        var player = PlayerDataManager.Inst;
        player.NeedShowDialog.Clear();
        while (player.TryGetNeedShowGiftPackID(out var pack)) player.RemoveNeedShowGiftPack(pack);
        player.SetOverOnceGuideOver();
    }

    static Node? Find(WindowType window, string path) => UIManager.Inst.GetWindow(window)?.Node.Find(path);
}
