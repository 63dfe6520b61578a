using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.Progress;

/// <summary>The real reward windows over the top bar, with the local video service.</summary>
public abstract class RewardFixture : TopBarFixture
{
    protected RewardFixture() => QVADHelper.InitAd();

    protected static int Stored(AttrType counter) => Player.GetPlayerMoneyCount(counter);

    /// <summary>Opens a window and waits until it takes clicks and a video has loaded.</summary>
    protected T Show<T>(WindowType type, object? parameter = null) where T : BaseWindow
    {
        Open(type, parameter);
        Run(2);
        return (T)UI.GetWindow(type)!;
    }

    /// <summary>The active node of this name, anywhere on the screen; null when there is none.</summary>
    protected Node? Part(string name) => Find(Root, name);

    protected void Press(string name) => Click(Part(name) ?? throw new InvalidOperationException($"{name} is not on the screen."));

    protected void WatchVideo()
    {
        Press("mAdBtn");
        for (var i = 0; i < 600 && (i < 5 || Time.Scale == 0); i++) Frame();
    }

    /// <summary>Lets everything land, and checks that nothing is left open, frozen or uncounted.</summary>
    protected void AssertAtRest()
    {
        Run(8);
        Assert.Null(UI.CurWnd);
        Assert.False(UI.InTplAnimRunning);
        Assert.Equal(FreezeLayer.None, UI.MFreezeTag);
        foreach (var counter in (AttrType[])[AttrType.gold, AttrType.gem, AttrType.energy]) Assert.Equal($"{Stored(counter)}", Shown(counter));
    }

    static Node? Find(Node below, string name) => below.Name == name ? below
        : below.Children.Where(static child => child.Active).Select(child => Find(child, name)).FirstOrDefault(static n => n != null);
}
