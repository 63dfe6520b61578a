namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>A gift pack that has been considered for opening.</summary>
[Serializable]
public partial class GiftPackData
{
    public int ID;

    /// <summary>The number of its group.</summary>
    public int Type;
    public DateTime CloseTime;
    public DateTime NextCanOpenTime;
    public bool IsOpen;

    /// <summary>The clock does not close it.</summary>
    public bool IgnoreTime;
}
