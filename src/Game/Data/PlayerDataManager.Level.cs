using Tarnmere.Game.App;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>From this level on the game offers its renewable content.</summary>
    const int LevelOfContent = 20;

    /// <summary>
    /// Raised for each level that the player reaches. The interface then blocks other clicks until it has celebrated the level.
    /// </summary>
    public Signal<int> LevelReached { get; } = new();

    /// <summary>The home may offer the renewable content.</summary>
    public bool needPopCDN = true;

    public int GetPlayerLevel() => GetPlayerMoneyCount(AttrType.lv);

    /// <summary>Turns experience into as many levels as it is enough for.</summary>
    void LevelUp()
    {
        var tables = TableManager.Inst;
        for (var level = GetPlayerLevel(); level < tables.MaxLevel && Experience >= tables.GetLevelExp(level); level = GetPlayerLevel())
        {
            Experience -= tables.GetLevelExp(level);
            mPlayerData.mPlayerMoney[AttrType.lv] = level + 1;
            Shell.inst.StartTask(AddRewardsAsync(tables.GetLevelUpRewards(level)));
            OnLevelReached(level + 1);
        }
        if (GetPlayerLevel() >= tables.MaxLevel) Experience = Math.Min(Experience, tables.GetLevelExp(tables.MaxLevel));
    }

    int Experience
    {
        get => GetPlayerMoneyCount(AttrType.exp);
        set => mPlayerData.mPlayerMoney[AttrType.exp] = value;
    }

    void OnLevelReached(int level)
    {
        LevelReached.Raise(level);
        if (level is >= 5 and <= 20) AttributionManager.SendEvent($"af_Level_{level}");
        AnalyticsManager.LogEventWithPara(AnalyticsEventName.Player_LevelUp, AnalyticsEventName.MergeID, $"{level}");
        TryToUnlockBagSlotByLevel(level);
        CheckNeedCDN();
        mActivityGroupData.CheckActivityState();
        if (level == LevelOfContent && !ResourceManager.Inst.UseCDN) needPopCDN = true;
        GetUnlockFish();
        TryOpenAllGiftPack();
        CheckShowEvaluate();
    }

    /// <summary>Notes that the player has come so far that the renewable content is needed.</summary>
    public void CheckNeedCDN()
    {
        if (GetPlayerLevel() >= Core.ConstData.kCDNLevel && !ResourceManager.Inst.NeedCDN) ResourceManager.Inst.NeedCDN = true;
    }
}
