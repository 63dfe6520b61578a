using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Aquariums;

// What rising prosperity brings: fuller scenes, conversations, and in the end the reward for a complete aquarium.
public sealed partial class AquariumData
{
    /// <summary>Conversations that wait in the queue, by step.</summary>
    [NonSerialized] readonly Dictionary<int, (float Prosperity, DialogTableData?[] Lines)> _queuedDialogs = [];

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
        NoteShownDialogs();
        var steps = Row?.ProsperityDialogStep;
        for (var i = 0; i < steps?.Length && steps[i].x <= prosperity; i++)
        {
            if (dialogProgress.Contains(i) || _queuedDialogs.ContainsKey(i)) continue;
            if (TableManager.Inst.GetDialogGroupData((int)steps[i].y) is not { } lines) dialogProgress.Add(i);
            else PlayerDataManager.Inst.NeedShowDialog.Enqueue(_queuedDialogs[i] = (steps[i].x, lines));
        }
    }

    /// <summary>A conversation is saved as had once home has taken it from the queue; closing the game before that loses none.</summary>
    internal void NoteShownDialogs()
    {
        foreach (var (step, dialog) in _queuedDialogs)
            if (!PlayerDataManager.Inst.NeedShowDialog.Contains(dialog) && _queuedDialogs.Remove(step)) dialogProgress.Add(step);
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

    /// <summary>Records the steps that prosperity has reached, and yields the new ones.</summary>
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
