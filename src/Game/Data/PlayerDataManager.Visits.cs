using Tarnmere.Game.App;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Data;

// What the home greets the player with: a glass to be wiped, the question for a rating.
public sealed partial class PlayerDataManager
{
    const int LevelOfGlasses = 5;

    /// <summary>The question for a rating waits until the player is at home.</summary>
    bool needShowEvaluate;

    /// <summary>Rewards for wiping the glass after one day, after two, and after more.</summary>
    static readonly SerializeVector2[][] WipeGlassRewards =
    [
        [new((int)AttrType.energy, 10), new((int)AttrType.gold, 10), new((int)AttrType.gem, 1)],
        [new((int)AttrType.energy, 20), new((int)AttrType.gold, 20), new((int)AttrType.gem, 2)],
        [new((int)AttrType.energy, 30), new((int)AttrType.gold, 30), new((int)AttrType.gem, 3)],
    ];

    /// <summary>Whether the glass has become dull since the last visit. A weak device does not show it.</summary>
    public bool NeedShowGlasses()
    {
        if (GetPlayerLevel() < LevelOfGlasses || Shell.IsThere && Shell.inst.bIsLowQualityDevice) return false;
        return mPlayerData.mLastTimeWipGlasses != default && !Days.IsToday(mPlayerData.mLastTimeWipGlasses);
    }

    public void SetWipeGlasses() => mPlayerData.mLastTimeWipGlasses = Time.Now;

    /// <summary>What wiping the glass brings; more after a longer time away.</summary>
    public SerializeVector2[] GetWipeGlassedRewards()
    {
        var days = (Time.Now.Date - mPlayerData.mLastTimeWipGlasses.Date).Days;
        return WipeGlassRewards[Math.Clamp(days, 1, WipeGlassRewards.Length) - 1];
    }

    /// <summary>Twice in a life the player is asked for a rating.</summary>
    public void CheckShowEvaluate()
    {
        if (!mPlayerData.isCommitEvaluate && GetPlayerLevel() is 5 or 11) needShowEvaluate = true;
    }

    public bool TryOpenEvaluateWnd()
    {
        if (!needShowEvaluate) return false;
        needShowEvaluate = false;
        UIManager.Inst.TryOpenWnd(WindowType.EvaluateWnd, UIManager.Inst.MiddleLayer);
        return true;
    }

    /// <summary>The player has answered; there will be no further question.</summary>
    public void IsCommitEvaluate() => mPlayerData.isCommitEvaluate = true;
}
