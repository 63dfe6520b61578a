namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>A group of gift packs, of which at most one is open.</summary>
[Serializable]
public sealed partial class GiftPackGroupData
{
    public int Type;
    public bool IsOpen;

    /// <summary>The latest pack, an entry of <see cref="GiftPackItemDic"/>; null before the first.</summary>
    public GiftPackData? LastOpenGiftPack;
    public Dictionary<int, GiftPackData> GiftPackItemDic = [];
}
