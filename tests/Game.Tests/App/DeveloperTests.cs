using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.App.Developer;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;
using Tarnmere.Game.Tests.UI;

namespace Tarnmere.Game.Tests.App;

public sealed class DeveloperTests : WindowFixture
{
    [Fact]
    public void ThePanelOpensWithF1AndChangesTimeScaleAndLanguage()
    {
        new Node("shell", Root).Add<Shell>();
        DeveloperTools.Add(Host);
        Press(Key.F1);
        var panel = Root.GetBelow<WYNWnd>()!.Node;

        Click(panel.Find("speedUpBtn")!);
        Click(panel.Find("speedUpBtn")!);
        Click(panel.Find("speedDownBtn")!);
        Assert.Equal((2, "2"), (Host.TimeScale, panel.Find("speedTxt")!.Get<Label>()!.Text));

        Click(panel.Find("mLastLanguageBtn")!);
        Assert.Equal(LanguageEnum.Vietnamese, PlayerDataManager.Inst.GetLanguage());
        Click(panel.Find("mNextLanguageBtn")!);
        Assert.Equal(LanguageEnum.English, PlayerDataManager.Inst.GetLanguage());

        var presets = new List<Button>();
        Root.GetBelow<ScrollView>()!.Node.CollectBelow(presets);
        Assert.Equal(47, presets.Count);
        Click(presets[3].Node);
        var labels = new List<Label>();
        panel.CollectBelow(labels);
        Assert.Contains(labels, static l => l.Text == "AddGem=100");

        Click(panel.Find("close")!);
        Assert.False(panel.Active);
        Press(Key.F1);
        Assert.True(panel.Active);
    }

    void Press(Key key)
    {
        Backend.Press(key);
        Frame();
        Frame();
    }
}
