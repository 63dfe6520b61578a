using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>An ordinary item.</summary>
public class MergeNormalData : MergeData
{
    public NormalItemTableData? mNormalTableData;
}
