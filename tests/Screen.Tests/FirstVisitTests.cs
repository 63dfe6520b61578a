using Tarnmere.Engine.Storage;
using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Settings;

namespace Tarnmere.Screen.Tests;

/// <summary>
/// A newcomer looks round with the pointer and leaves; the next start knows them. Look at the pictures too: artifacts/screens/visit-*.png.
/// </summary>
public sealed class FirstVisitTests : IDisposable
{
    /// <summary>What a start takes when there is no film, and more.</summary>
    const double SecondsWithoutFilm = 4;

    readonly string _folder = Directory.CreateTempSubdirectory("tarnmere-visit").FullName;
    readonly List<string> _errors = [];

    static bool IsAtHome => Shell.inst.CurScene == SceneType.Home && !UIManager.Inst.IsWndOpen(WindowType.LogoWnd);

    [WindowTheory]
    [InlineData(600, 1200, LanguageEnum.German)]
    [InlineData(600, 1000, LanguageEnum.Thai)]
    [InlineData(1280, 720, LanguageEnum.Korean)]
    public void FromTheLogoThroughTheFilmToAnotherLanguageAndOut(int width, int height, LanguageEnum language)
    {
        using (var player = Open(width, height))
        {
            void Keep(string station) => player.Photograph($"visit-{width}x{height}-{station}");

            player.Until(static () => Part(WindowType.LogoWnd, "mLogoObj/mSliderTf")?.GetBelow<Label>()?.Text is not (null or "" or "0%"));
            Keep("1-logo");
            player.Until(static () => Part(WindowType.LogoWnd, "mFirstEnterObj/mSkipBtn") is { Active: true });
            player.Click(Part(WindowType.LogoWnd, "mFirstEnterObj/mSkipBtn")!);
            Keep("2-film");
            player.Click(Part(WindowType.LogoWnd, "mFirstEnterObj/mSkipFistEnterBtn")!);
            player.Until(static () => IsAtHome, 2);

            var gear = UIManager.Inst.mTopUI!.mSettingBtn.Node;
            player.WaitForRest(gear);
            Keep("3-home");
            player.Click(gear);
            player.Until(static () => UIManager.Inst.IsWndOpen(WindowType.SettingWnd));
            var settings = UIManager.Inst.GetWindow(WindowType.SettingWnd)!.Node;
            var title = settings.Find("mWindowContent")!.GetBelow<Label>()!;
            player.WaitForRest(title.Node);
            Keep("4-settings");
            player.Click(settings.Find("mWindowContent/mLanguageBtn")!);

            var languages = new List<LanguageItem>();
            settings.CollectBelow(languages);
            player.Click(languages.Find(l => l.language == language)!.Node);
            Keep("5-languages");
            player.Click(settings.Find("mLanguaglePanel/mCloseBtn")!);
            player.WaitForRest(title.Node);
            Keep("6-settings-translated");
            Assert.Equal(player.Host.Texts.Table!.Find("Setting_Title", language.ToString()), title.Text);

            player.Click(settings.Find("mWindowContent/mCloseBtn")!);
            player.Until(static () => !UIManager.Inst.IsWndOpen(WindowType.SettingWnd));
            player.PressKey("Escape");
            player.Until(static () => UIManager.Inst.IsWndOpen(WindowType.ConfirmWnd));
            var leave = Part(WindowType.ConfirmWnd, "mWindowContent/mCertainBtn")!;
            player.WaitForRest(leave);
            Keep("7-question");
            player.Click(leave);
            Assert.True(player.Host.IsQuitting);
        }

        using var next = Open(width, height);
        next.Until(static () => IsAtHome, SecondsWithoutFilm);
        Assert.Equal(language, PlayerDataManager.Inst.GetLanguage());
        Assert.Equal(language.ToString(), next.Host.Texts.Language);
        Assert.Empty(next.Host.Saves.Damaged);
        Assert.Empty(_errors);
    }

    static Node? Part(WindowType window, string path) => UIManager.IsBuilt ? UIManager.Inst.GetWindow(window)?.Node.Find(path) : null;

    WindowPlayer Open(int width, int height)
    {
        var player = new WindowPlayer(new FolderDisk(_folder), width, height);
        Log.Sink = (level, text) =>
        {
            if (level == LogLevel.Error) _errors.Add(text);
        };
        player.Host.Assets.OpenInstalled(Path.Combine(_folder, "content"));
        Tarnmere.Game.App.Game.Begin(player.Host);
        return player;
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
