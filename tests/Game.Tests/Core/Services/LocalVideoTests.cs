using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Services.Videos;

namespace Tarnmere.Game.Tests.Core.Services;

/// <summary>The game's own film, with the real pointer.</summary>
public sealed class LocalVideoTests : EngineFixture
{
    int _rewards, _dismissals, _clicks;

    public LocalVideoTests()
    {
        Vocabulary.Current.Add(typeof(QVADHelper).Assembly);
        Host.Assets.OpenShipped();
        QVADHelper.m_pDelegateVideoAdCompleted += () => _rewards++;
        QVADHelper.m_pDelegateVideoAdDidDismiss += () => _dismissals++;
        var game = new Node("game", Root).FillParent().Add<Button>();
        game.Clicked.Listen(() => _clicks++);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ItRewardsThoseWhoWatchItToTheEnd(bool isClosed)
    {
        QVADHelper.InitAd();
        QVADHelper.PrepareVideoAd();
        Run(2);
        Assert.True(QVADHelper.VideoIsCache());
        Assert.True(QVADHelper.ShowVideo());
        Run(1);
        Click(Vector2.Zero);
        Backend.Press(Key.Escape);
        Frame();
        Assert.False(Keys.BackWentDown);
        var panel = Root.GetBelow<VideoPanel>()!;
        if (isClosed) Click(Find(panel.Node, "mClose")!.CenterIn(Root));
        Run(isClosed ? 1 : 7);
        Assert.Equal(isClosed ? (0, 1, 0) : (1, 0, 0), (_rewards, _dismissals, _clicks));
        Assert.False(panel.Exists);
        Click(Vector2.Zero);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void ItCanBeSwitchedOff()
    {
        Host.Preferences.Set("RewardedVideos", 0);
        var isTold = false;
        QVADHelper.m_pDelegateVideoAdLoadFailed += () => isTold = true;
        QVADHelper.InitAd();
        QVADHelper.PrepareVideoAd();
        Run(13);
        Assert.True(isTold && !QVADHelper.ShowVideo());
    }

    [Theory]
    [InlineData("mMain", 1)]
    [InlineData("mOther", 0)]
    public void ConsentIsAskedBeforeLoggingAndForwardedToTheServices(string answer, int decision)
    {
        Host.Preferences.Set("EventLog", 1);
        AnalyticsManager.Inst.Init();
        QVADHelper.InitAd();
        // A notice takes no answer in its first moment.
        Run(0.8);
        AnalyticsManager.LogEvent("early");
        Assert.Empty(Logged);
        Click(Find(Root, answer)!.CenterIn(Root));
        Assert.Equal(decision, Host.Preferences.GetInt("GDPRSettingSetConsent", -1));
    }

    static Node? Find(Node below, string name)
    {
        if (below.Name == name) return below;
        foreach (var child in below.Children)
            if (Find(child, name) is { } found) return found;
        return null;
    }
}
