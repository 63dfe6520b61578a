using Tarnmere.Game.Data.GiftPacks;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The gift pack of a branch line. Its second part can be taken once the first one has been.</summary>
[Serializable]
public abstract class TwoPartGiftPackData(int id, int type) : GiftPackData(id, type)
{
    /// <summary>The first part has been given, the second waits.</summary>
    public bool canGetNextReward;

    public override void Open()
    {
        base.Open();
        canGetNextReward = false;
    }

    public override bool CloseSelf() => !(canGetNextReward && (IgnoreTime || Time.Now <= CloseTime)) && base.CloseSelf();

    public override bool SetClaimed(int part)
    {
        // The parts come in turn, and a closed pack does not begin again, so no press gives one twice.
        var isDue = canGetNextReward ? part == 1 : part == 0 && IsOpen;
        if (!isDue) return false;
        canGetNextReward = part == 0;
        return true;
    }
}
