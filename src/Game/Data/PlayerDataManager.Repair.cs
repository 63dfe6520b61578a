using Tarnmere.Game.Activities.Miner;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Data;

// Tables, clock and device may have changed since the progress was saved.
public sealed partial class PlayerDataManager
{
    /// <summary>Starts what runs by itself, as soon as all sections have been read.</summary>
    public void OnLoadDataComplete()
    {
        if (!Enum.IsDefined(mPlayerData.mCurLanguage)) mPlayerData.mCurLanguage = BaseData.GetBySysLan();
        if (GetPlayerLevel() < 1) mPlayerData.mPlayerMoney[AttrType.lv] = 1;
        mAquariumData.UnLockDefaultAquarium();
        mActivityGroupData.OnStartGame();
        InitUnlockGenType();
    }

    /// <summary>Brings the progress up to date. Called one frame after it has been read, before any window opens.</summary>
    public void CheckUpdateData()
    {
        mHasShowLevelUpLevel = GetPlayerLevel();
        Action[] steps =
        [
            CheckTaskInfoOnLoad, RefreshHandBookState, CheckBingoStateOnLoad, CheckActivityDataOnLoad, CheckBagInfo, RepairBoard,
            CheckNewestAquarium,
            TryOpenAllGiftPack, OpenAllGiftPackCountdown, InitPlayerDataShopManager, InitFromSave,
        ];
        // What cannot be repaired must not keep the rest of the game from beginning.
        foreach (var step in steps)
        {
            try { step(); }
            catch (Exception failure) { Log.Failure($"Progress after loading ({step.Method.Name})", failure); }
        }
    }

    void CheckNewestAquarium() => GetNewUnlockedAquariumInfo()?.CheckNeedUnlockNextFishBowl();

    void CheckBingoStateOnLoad() => mBingoData.CheckBingoStateOnLoad();

    /// <summary>Special fish that have left the table make room for the player's present one.</summary>
    void CheckActivityDataOnLoad()
    {
        if (!TryGetActivityData<MinerGameActivityData>(ActivityType.MergeMiners, out var miner) || !miner.IsOpening()) return;
        foreach (var chest in miner.RewardsInfoDic.Values)
            for (var i = 0; i < chest.Length; i++)
                if (HasLeftTheTable(chest[i].x)) chest[i].x = GetSpecialFish();
        if (HasLeftTheTable(miner.FinalFishId)) miner.FinalFishId = GetSpecialFish();
    }

    internal bool HasLeftTheTable(int id) => IsSpecialFish(id) && !SpecialFishInTable(id);
}
