using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Aquariums;

// Prosperity thresholds: decoration levels, dialogs and the completion reward.
public sealed partial class AquariumData
{
    /// <summary>Dialogs that are queued but not shown yet, by step.</summary>
    [NonSerialized] readonly Dictionary<int, (float Prosperity, DialogTableData?[] Lines)> _queuedDialogs = [];

    FishBowlTableData? Row => TableManager.Inst.GetFishBowlData(m_nAquariumId);

    public bool IsComplete => Row is not { } row || prosperity >= row.MaxProsperity;

    /// <summary>How richly the scene is decorated, starting at 1.</summary>
    public int GetDecorationLevel() => decorationProgress.Count + 1;

    public void CheckNeedDecorate()
    {
        var steps = Row?.ProsperityStep;
        for (var i = 0; i < steps?.Length && steps[i].x <= prosperity; i++)
        {
            if (HadDecorate(i)) continue;
            ChangeDecorationProgress(i);
            PlayerDataManager.Inst.DecorateIDs.Enqueue((steps[i].x, GetDecorationLevel()));
        }
    }

    /// <summary>Whether a decoration step has been reached.</summary>
    public bool HadDecorate(int step) => decorationProgress.Contains(step);

    public void ChangeDecorationProgress(int step) => decorationProgress.Add(step);

    public void CheckNeedDialog()
    {
        MarkShownDialogs();
        // After an update the start first counts anew how full the aquarium is: see Revalue.
        if (Row is not { } row || row.MaxProsperity != fullProsperity) return;
        var steps = row.ProsperityDialogStep;
        for (var i = 0; i < steps?.Length && steps[i].x <= prosperity; i++)
        {
            if (HadDialog(i) || _queuedDialogs.ContainsKey(i)) continue;
            if (TableManager.Inst.GetDialogGroupData((int)steps[i].y) is not { } lines) ChangeDialogProgress(i);
            else PlayerDataManager.Inst.NeedShowDialog.Enqueue(_queuedDialogs[i] = (steps[i].x, lines));
        }
    }

    /// <summary>Whether the dialog of a step has been shown.</summary>
    public bool HadDialog(int step) => dialogProgress.Contains(step);

    public void ChangeDialogProgress(int step) => dialogProgress.Add(step);

    /// <summary>Marks a dialog as done only after home has dequeued it, so that quitting earlier does not lose it.</summary>
    internal void MarkShownDialogs()
    {
        foreach (var (step, dialog) in _queuedDialogs)
            if (!PlayerDataManager.Inst.NeedShowDialog.Contains(dialog) && _queuedDialogs.Remove(step)) ChangeDialogProgress(step);
    }

    /// <summary>Pays the completion reward once, and unlocks the next aquarium when all are complete.</summary>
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
        // Set first: a fish among the rewards re-enters the completion check.
        HadReward = true;
        var player = PlayerDataManager.Inst;
        player.NeedShowRewardAquariumID.Add(m_nAquariumId);
        player.AddRewards(row.Rewards ?? [], 1, false);
    }
}
