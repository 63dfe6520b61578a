using Tarnmere.Game.Data.Player;

namespace WYNMessage;

/// <summary>A change of one of the player's counters.</summary>
public sealed class AttrChangedMessageData : MessageData<AttrChangedMessageData>
{
    public AttrType attrType;

    /// <summary>The counter updates at once instead of waiting for flying icons.</summary>
    public bool directRefresh;
    public int deltaNum;

    public void SetData(AttrType attrType, bool directRefresh, int deltaNum) =>
        (this.attrType, this.directRefresh, this.deltaNum) = (attrType, directRefresh, deltaNum);
}
