namespace Tarnmere.Game.Data.Saved;

/// <summary>The save section of the gift packs.</summary>
[Serializable]
public sealed partial class AllGiftPackData
{
    /// <summary>The day of the year on which a pack was last offered at the first visit; -1 before.</summary>
    public int LoginDayOfyear = -1;
    public Dictionary<int, GiftPackGroupData> AllGiftPackGroup = [];
}
