using Tarnmere.Engine.Layouts;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.UI;

public sealed class RandomWindowTests : WindowFixture
{
    static readonly WindowType[] Types =
    [
        WindowType.LogoWnd, WindowType.HomeWnd, WindowType.ConfirmWnd, WindowType.BagInfoWnd, WindowType.UseBuffWnd, WindowType.LevelUpWnd,
        WindowType.NewFishWnd, WindowType.KitchenOrderFinishWnd, WindowType.GiftPackWnd, WindowType.DailyGiftWnd,
        // These never come: a torn file, a layout without a window, nothing at all.
        WindowType.EvaluateWnd, WindowType.SettingWnd, WindowType.MinerOpenWnd, WindowType.TaskOnTimeWnd,
    ];

    [Fact]
    [ExpectsError("It fails in"), ExpectsError("has no window class"), ExpectsError("EvaluateWnd.prefab")]
    public void WhateverIsAskedOfWindowsInWhateverOrderNothingStaysFrozenOrphanedOrLoaded()
    {
        Stage("", WindowType.LogoWnd, WindowType.HomeWnd);
        Stage("OpenWndAnim=\"PopUp\"", WindowType.ConfirmWnd, WindowType.BagInfoWnd);
        Stage("OpenWndAnim=\"FadeIn\"", WindowType.UseBuffWnd);
        Stage("OpenWndAnim=\"PopUp\" blocks=\"true\"", WindowType.LevelUpWnd, WindowType.NewFishWnd, WindowType.KitchenOrderFinishWnd);
        Stage("OpenWndAnim=\"PopUp\" blocks=\"true\" failsIn=\"recycle\"", WindowType.GiftPackWnd);
        Stage("failsIn=\"init\"", WindowType.DailyGiftWnd);
        Break(WindowType.EvaluateWnd, "<group script=\"Stage");
        Break(WindowType.SettingWnd, "<group/>");
        Break(WindowType.TaskOnTimeWnd, "<node script=\"Empty4Cast\"/>");
        var opened = 0;
        using var _ = UI.WindowOpened.Listen(_ => opened++);

        for (var i = 0; i < 10_000; i++)
        {
            var type = Chance.Pick(Types);
            var layer = Chance.Range(0, 4) == 0 ? UI.TopLayer : UI.MiddleLayer;
            switch (Chance.Range(0, 14))
            {
                case < 4: UI.TryOpenWnd(type, layer, Chance.Range(0, 2) == 0 ? i : null); break;
                case 4: UI.OpenWnd(type, layer, i); break;
                case < 7: UI.CloseWnd(type, Chance.Range(0, 3) * 0.1f); break;
                case 7: UI.CloseWndWithOutAnim(type); break;
                case < 10: UI.OnClickBack(); break;
                case 10: UI.IsInAnim = !UI.IsInAnim; break;
                case 11: UI.AnimProcessing = !UI.AnimProcessing; break;
                case 12: UI.GetWindow(type)?.Node.Destroy(); break;
            }
            for (var frames = Chance.Range(0, 12); frames > 0; frames--) Frame();
            if (i % 100 == 0) AssertOrder();
        }
        Assert.True(opened > 1500, $"Only {opened} windows were opened.");

        (UI.IsInAnim, UI.AnimProcessing) = (false, false);
        for (var rounds = 0; rounds < 2000 && (UI.HasWaiting || Windows().Count > 0); rounds++)
        {
            foreach (var window in Windows()) UI.CloseWnd(window.Type);
            Run(0.5);
        }
        AssertOrder();
        Assert.Empty(Windows());
        Assert.Equal((null, false, false, false, false), (UI.CurWnd, UI.IsLoadingWnd, UI.HasWaiting, UI.IsProcessing, UI.IsInBag));
        Assert.Equal(FreezeLayer.None, UI.MFreezeTag);
        Assert.False(UI.mAllMask.IsRunning);
        Host.Assets.UnloadIdle();
        Assert.All(Types, t => Assert.Null(Host.Assets.Loaded<Template>(WindowTypes.AddressOf(t))));
        Assert.Null(Host.Assets.Loaded<string>(Note));
    }

    /// <summary>Every window on the screen is known, and the one that hears the back key is there.</summary>
    void AssertOrder()
    {
        Frame();
        foreach (var window in Windows()) Assert.Same(window, UI.GetWindow(window.Type));
        // The logo stands outside the stack, so nobody comes back to it.
        if (Windows().Exists(static w => w.Type != WindowType.LogoWnd)) Assert.NotNull(UI.CurWnd);
    }

    List<BaseWindow> Windows()
    {
        var windows = new List<BaseWindow>();
        Root.CollectBelow(windows, withInactive: true);
        return windows;
    }
}
