using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Tutorial progress, and how often each hint has been shown.
public sealed partial class PlayerDataManager
{
    /// <summary>The number of rounds that belong to the tutorial.</summary>
    const int TutorialRounds = 3;

    /// <summary>Guide dialogs queued for the home window.</summary>
    public Queue<DialogTableData?[]> guideDialogQueue { get; } = new();

    /// <summary>The current tutorial step. The caller saves after a change.</summary>
    public ForceGuideStep ForceGuideStep { get => mPlayerData.mGuideStep; set => mPlayerData.mGuideStep = value; }

    /// <summary>Raised by <see cref="NextForceGuide"/> before it saves; the guide then shows the new step or ends its chain.</summary>
    public Signal ForceGuideAdvanced { get; } = new();

    /// <summary>Whether a chain of the forced tutorial has begun and not ended.</summary>
    public bool IsInForceGuide() => ForceGuideStep is not (ForceGuideStep.Over or ForceGuideStep.AllOver or ForceGuideStep.FinalOver);

    /// <summary>Advances the forced tutorial by one step and saves it together with the board.</summary>
    public void NextForceGuide()
    {
        if (ForceGuideStep >= ForceGuideStep.FinalOver) return;
        ForceGuideStep++;
        ForceGuideAdvanced.Raise();
        SaveMergeData();
        SavePlayerBase();
    }

    /// <summary>Whether all of these hints have been shown.</summary>
    public bool HasOnceGuideFlag(OnceGuideFlag tag) => mPlayerData.mOnceGuideFlag.HasFlag(tag);

    /// <param name="tag">False clears the flags, so that the hints can be shown again.</param>
    public void SetOnceGuideFlag(OnceGuideFlag flag, bool tag)
    {
        if (tag) mPlayerData.mOnceGuideFlag |= flag;
        else mPlayerData.mOnceGuideFlag &= ~flag;
        SaveMergeData();
        SavePlayerBase();
    }

    public void SetOverOnceGuideOver() => mPlayerData.mOnceGuideFlag = OnceGuideFlag.All;

    public bool HasGuideBuyEnergyToday() => Days.IsToday(mPlayerData.mLastGetEnergyGuideTime);
    public void AfterShowGuideBuyEnergy() => mPlayerData.mLastGetEnergyGuideTime = Time.Today;

    /// <summary>Whether the drag-to-bag hint has reached today's limit.</summary>
    public bool HasGuideDrag2BagEnough() =>
        mPlayerData.mGuideDragToBag is { Count: >= ConstData.kGuideDrag2BagTimesOneDay } times && Days.IsToday(times.Peek());

    public void AfterGuideDrag2Bag()
    {
        var times = mPlayerData.mGuideDragToBag;
        times.Enqueue(Time.Today);
        while (times.Count > ConstData.kGuideDrag2BagTimesOneDay) times.Dequeue();
    }

    /// <summary>How often the free-use hint of this kind has been shown.</summary>
    public int GetHasGuideTimes(RVType type) => mPlayerData.mHasGuideTimes.GetValueOrDefault(type);

    public void AfterFreeGuide(RVType type)
    {
        mPlayerData.mHasGuideTimes[type] = GetHasGuideTimes(type) + 1;
        SavePlayerBase();
    }

    /// <summary>Queues a dialog for the home window.</summary>
    public void ShowGuideDialog(int id)
    {
        if (TableManager.Inst.GetDialogGroupData(id) is { } lines) guideDialogQueue.Enqueue(lines);
    }

    /// <summary>Whether the player is still in the tutorial rounds.</summary>
    public bool InGuideTask() => mMergeCoreData.mCompeleteTaskCount < TutorialRounds;
}
