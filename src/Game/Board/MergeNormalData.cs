using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>An ordinary item.</summary>
[Serializable]
public class MergeNormalData : MergeData
{
    public int UsedTime;
    [NonSerialized] public NormalItemTableData? mNormalTableData;
}
