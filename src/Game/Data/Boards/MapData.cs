namespace Tarnmere.Game.Data.Boards;

/// <summary>The initial layout of the main board.</summary>
[Serializable]
public sealed class MapData
{
    public SlotData[,]? SlotDatas;
    public List<LockMapInfo>? LockMapInfos;
}
