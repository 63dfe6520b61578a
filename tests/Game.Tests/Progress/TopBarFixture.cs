using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.TopBar;
using Tarnmere.Game.Tests.UI;

namespace Tarnmere.Game.Tests.Progress;

/// <summary>The real top bar over the real tables, for a player on the board with little of everything.</summary>
public abstract class TopBarFixture : WindowFixture
{
    protected TopBarFixture()
    {
        var shell = Host.ReadShippedTables();
        (shell.CurScene, shell.LockHomeUI) = (SceneType.Merge, false);
        Player.mPlayerData.mPlayerMoney = new() { [AttrType.lv] = 1, [AttrType.exp] = 0, [AttrType.energy] = 40, [AttrType.gold] = 100, [AttrType.gem] = 5 };
        Player.mHasShowLevelUpLevel = 1;
        Player.mPlayerData.StartInterval();
        // No level brings a new fish, whose window would follow the level's own.
        Player.mAquariumData.UnlockByLevel(int.MaxValue);
        UI.InitUI();
        Frame();
    }

    protected static PlayerDataManager Player => PlayerDataManager.Inst;
    protected static TopUI Bar => UI.mTopUI!;

    /// <summary>The numbers that the player reads.</summary>
    protected static string Shown(AttrType counter) => UI.GetTopUIPart(counter)!.mNumTxt.Text;

    protected static bool IsSeen(Node node) => node.InScene && node.Scale != Vector2.Zero;
}
