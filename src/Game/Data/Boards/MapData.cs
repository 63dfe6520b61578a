namespace Tarnmere.Game.Data.Boards;

/// <summary>What the main board looks like at first.</summary>
[Serializable]
public sealed class MapData
{
    public SlotData[,]? SlotDatas;
    public List<LockMapInfo>? LockMapInfos;
}
