namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>The gift pack of a branch line. Its second part can be taken once the first one has been.</summary>
[Serializable]
public abstract class TwoPartGiftPackData(int id, int type) : GiftPackData(id, type)
{
    /// <summary>The first part has been given, the second waits.</summary>
    public bool canGetNextReward;

    /// <summary>Both parts of this opening have been given. Not saved: no window opens for a pack that is closed.</summary>
    [NonSerialized] bool _isSpent;

    public override void Open()
    {
        base.Open();
        canGetNextReward = _isSpent = false;
    }

    public override bool CloseSelf() => !(canGetNextReward && (IgnoreTime || Time.Now <= CloseTime)) && base.CloseSelf();

    public override bool SetClaimed(int part)
    {
        // The parts come in turn and once each. A pack that ran out while it was shown can still be taken.
        var isDue = canGetNextReward ? part == 1 : part == 0 && !_isSpent && (IsOpen || CheckTimeEnd());
        if (!isDue) return false;
        (canGetNextReward, _isSpent) = (part == 0, part == 1);
        return true;
    }
}
