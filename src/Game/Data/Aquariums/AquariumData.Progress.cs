using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Aquariums;

// What rising prosperity brings: fuller scenes, conversations, and in the end the reward for a complete aquarium.
public sealed partial class AquariumData
{
    FishBowlTableData? Row => TableManager.Inst.GetFishBowlData(m_nAquariumId);

    public bool IsComplete => Row is not { } row || prosperity >= row.MaxProsperity;

    /// <summary>How full the scene looks, from 1 on.</summary>
    public int GetDecorationLevel() => decorationProgress.Count + 1;

    public void CheckNeedDecorate()
    {
        foreach (var step in Reach(Row?.ProsperityStep, decorationProgress))
            PlayerDataManager.Inst.DecorateIDs.Enqueue((step.x, GetDecorationLevel()));
    }

    public void CheckNeedDialog()
    {
        foreach (var step in Reach(Row?.ProsperityDialogStep, dialogProgress))
            if (TableManager.Inst.GetDialogGroupData((int)step.y) is { } lines) PlayerDataManager.Inst.NeedShowDialog.Enqueue((step.x, lines));
    }

    /// <summary>Pays for a complete aquarium, once; and when all are complete, the next one opens.</summary>
    public void CheckNeedUnlockNextFishBowl()
    {
        if (!HadReward && Row is { } row && IsComplete)
        {
            GetReward(row);
            AnalyticsManager.LogEventWithPara(AnalyticsEventName.FishBowl_LevelUp, AnalyticsEventName.MergeID, $"{m_nAquariumId}");
        }
        PlayerDataManager.Inst.CheckUnlockAqurium();
    }

    void GetReward(FishBowlTableData row)
    {
        // First: a fish among the rewards leads here again.
        HadReward = true;
        var player = PlayerDataManager.Inst;
        player.NeedShowRewardAquariumID.Add(m_nAquariumId);
        player.AddRewards(row.Rewards ?? [], 1, false);
    }

    /// <summary>Notes the steps that prosperity has reached, and answers the new ones, one by one.</summary>
    IEnumerable<SerializeFloatVector2> Reach(SerializeFloatVector2[]? steps, List<int> reached)
    {
        for (var i = 0; i < steps?.Length && steps[i].x <= prosperity; i++)
        {
            if (reached.Contains(i)) continue;
            reached.Add(i);
            yield return steps[i];
        }
    }
}
