using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>What the side board needs of its activity's saved data.</summary>
public interface IBranchLineActivityData
{
    int GetMagicTimes();

    /// <summary>Spends one charge and publishes the new count. The caller has checked that one is left.</summary>
    void UseMagicTimes();

    /// <summary>The side board as it was last exported.</summary>
    List<MergeData> GetMergeDatas();

    void SetMergeDatas(List<MergeData> res);

    /// <summary>Adds charges, saves, and publishes the new count.</summary>
    void AddMagicTimes(int times);

    /// <summary>Returns true for a new highest level, and grants its prize if it has one.</summary>
    bool CheckAndUpdateHighestLevel(int mergeLevel);

    int GetHighestLevel();

    /// <summary>The (id, total) of all rewards on the exported board, held-back ones included. Coins count as what they pay.</summary>
    List<SerializeVector2> GetAllRewards();
}
