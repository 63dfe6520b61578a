using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Home;

/// <summary>A made-up player for the data sets of the home's windows.</summary>
static class HomeSamples
{
    /// <summary>Reads the tables and makes a player who is past all guides and has not yet seen the newest goods.</summary>
    public static void Prepare(int level)
    {
        GameBgLayer.ShowNewcomer();
        UIManager.Build();
        var player = PlayerDataManager.Inst;
        player.mPlayerData.mPlayerMoney[AttrType.lv] = player.mHasShowLevelUpLevel = level;
        player.mPlayerData.mPlayerMoney[AttrType.gold] = 245;
        player.SkipTutorial();
        player.SetOverOnceGuideOver();
        player.GetUnlockFish();
        var newest = (player.GetLastUnlockFish(isFish: true), player.GetLastUnlockFish(isFish: false));
        while (player.NeedShowUnlockFishID.TryDequeue(out var id))
            if (id != newest.Item1 && id != newest.Item2) player.RemoveNewFishOrDec(id);
    }
}
