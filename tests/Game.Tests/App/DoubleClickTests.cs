using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Home;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Tests.Board;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.App;

/// <summary>Double clicks while windows take their time to load, on whatever there is to click.</summary>
public sealed class DoubleClickTests : IDisposable
{
    /// <summary>They lead to another scene.</summary>
    static readonly string[] WaysOut = ["mMergeBtn", "mRenovationBtn", "mStoryBtn"];

    readonly List<WindowType> _openings = [];
    readonly BoardGame _game;

    public DoubleClickTests()
    {
        _game = new BoardGame("100304 300102", level: 30, before: OpenEverything);
        UI.WindowOpened.Listen(_openings.Add);
    }

    static UIManager UI => UIManager.Inst;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachButtonOfHomeOpensOneWindow()
    {
        _game.GoHome();
        AssertEachOpensOne(atLeast: 11);
    }

    [Fact]
    public void EachButtonOfTheBoardOpensOneWindow()
    {
        CustomerHandler.Inst.CreateOnTimeCustomerData(1);
        foreach (var buff in UI.mTopUI!.mBuffIcons)
        {
            _game.Player.AddBuff(buff.mBuffType, 3600);
            buff.Show();
        }
        AssertEachOpensOne(atLeast: 12);
    }

    [Fact]
    public void EachButtonOfTheMergePassOpensOneWindow() => AssertEachOpensOne(atLeast: 2, WindowType.MergePassWnd);

    static void OpenEverything()
    {
        ResourceManager.Inst.UseCDN = true;
        var (player, schedule) = (PlayerDataManager.Inst, PlayerDataManager.Inst.mActivityGroupData);
        player.mDailyGiftRoundData.DailyGiftLastLoginTime = Time.Now;
        foreach (var row in TableManager.Inst.mActivityTableDataTable!.Values.DistinctBy(static row => row.Type))
        {
            var activity = schedule.GetNewActivityData(row.Type, row);
            schedule.SetGroupActivity(activity);
            activity.ChangeState(ActivityState.PreOpen);
            activity.ToNextState();
        }
    }

    /// <summary>Clicks each button twice, and then another one, before the first window can have come.</summary>
    /// <param name="window">The window that has the buttons; null for those of the scene.</param>
    void AssertEachOpensOne(int atLeast, WindowType? window = null)
    {
        var opened = new HashSet<WindowType>();
        _game.Game.Backend.LoadTime = static _ => 0.3;
        for (var i = 0; ; i++)
        {
            CloseAll();
            if (window != null) UI.OpenWnd(window.Value, UI.MiddleLayer);
            _game.Run(2);
            var buttons = new List<Button>();
            (UI.GetWindow(window ?? WindowType.LogoWnd)?.Node ?? _game.Game.Host.Root).CollectBelow(buttons);
            buttons.RemoveAll(static button => WaysOut.Contains(button.Node.Name));
            if (i >= buttons.Count) break;

            _openings.Clear();
            _game.Click(buttons[i].Node);
            _game.Click(buttons[i].Node);
            _game.Click(UI.mTopUI!.mSettingBtn.Node);
            _game.Run(2);
            CloseAll();
            Assert.True(_openings.Count <= 1, $"{buttons[i].Node.Path} opened {string.Join(", ", _openings)}.");
            opened.UnionWith(_openings);
        }
        Assert.True(opened.Count >= atLeast, $"Only {string.Join(", ", opened)} opened.");
    }

    void CloseAll()
    {
        for (var (quiet, closed) = (0, 0); quiet < 3; quiet++)
        {
            _game.Run(0.5);
            if (UI.CurWnd is null or HomeWnd) continue;
            Assert.True(++closed < 20, $"{UI.CurWnd} opens again and again.");
            UI.CloseWndWithOutAnim(UI.CurWnd.Type);
            quiet = 0;
        }
    }
}
