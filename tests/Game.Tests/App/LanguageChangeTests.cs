using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.App.Settings;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Progress.TopBar;
using Tarnmere.Game.Tests.Home;

namespace Tarnmere.Game.Tests.App;

public sealed class LanguageChangeTests : HomeGame
{
    [Theory]
    [InlineData(SceneType.Home)]
    [InlineData(SceneType.Merge)]
    public void ALanguageChangeUpdatesTheScreenAtOnce(SceneType scene)
    {
        if (scene == SceneType.Merge) Shell.inst.ChangeScene(scene);
        Game.Run(4);
        Assert.Equal(scene, Shell.inst.CurScene);
        Assert.NotEmpty(EnglishLabels());

        Tap(All<TopUI>(Game.Host.Root).Single().mSettingBtn);
        Tap(All<Button>(UI.CurWnd!.Node).Single(static button => button.Node.Name == "mLanguageBtn"));
        Game.Click(All<LanguageItem>(UI.CurWnd.Node).Single(static row => row.language == LanguageEnum.Thai).Node);

        Assert.Empty(EnglishLabels());
        Assert.Empty(Game.Errors);
    }

    /// <summary>The texts with a word in Latin letters, but for the languages' own names. "2d 5h" and "Lv.3" are the same in every language.</summary>
    List<string> EnglishLabels() =>
    [
        .. from label in All<Label>(Game.Host.Root)
        where label.Node.GetAbove<LanguageItem>() == null && label.Text.Split(' ').Any(static word => word.Count(char.IsAsciiLetter) > 2)
        select label.Text,
    ];
}
