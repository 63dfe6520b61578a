using Tarnmere.Game.App;
using Tarnmere.Game.Board;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Tests.App;
using Tarnmere.Game.UI;

namespace Tarnmere.Screen.Tests;

public sealed class DoubleClickTests
{
    /// <summary>In a real window the second click comes while the first one's window is loading.</summary>
    [WindowFact]
    public void EachButtonOfHomeBoardAndPassOpensOneWindow()
    {
        var player = new WindowPlayer(width: 360, height: 600) { FrameTime = 1 / 8.0 };
        using var visitor = new Visitor(player);
        visitor.ComeHomeWithoutPatience();
        PlayerDataManager.Inst.SkipTutorial();
        PlayerDataManager.Inst.mPlayerData.mPlayerMoney[AttrType.lv] = PlayerDataManager.Inst.mHasShowLevelUpLevel = 30;
        UIManager.Inst.mTopUI!.mLevelLine.FlushUI();
        ButtonRound.OpenActivities();
        var round = new ButtonRound(player.DoubleClick, seconds =>
        {
            for (var left = seconds; left > 0; left -= player.FrameTime) player.Frame();
        });

        player.Until(static () => !Shell.inst.LockHomeUI);
        Shell.inst.GoToMerge();
        player.Until(static () => MergeShell.Inst is { mMergeInited: true } && UIManager.Inst.MFreezeTag == FreezeLayer.None);
        round.AssertEachOpensOneWindow(atLeast: 2, WindowType.MergePassWnd);
        ButtonRound.FillBoard();
        round.AssertEachOpensOneWindow(atLeast: 12);
        Shell.inst.GoToHome(direct: true);
        player.Until(static () => UIManager.Inst.IsWndOpen(WindowType.HomeWnd));
        round.AssertEachOpensOneWindow(atLeast: 11);
        Assert.Empty(visitor.Complaints);
    }
}
