using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>An item that makes others when it is tapped.</summary>
[Serializable]
public class MergeGeneratorData : MergeData
{
    /// <summary>Charges left.</summary>
    public int mEnableTimes;

    /// <summary>The end of the long pause after the last charge; the minimum date when there is none.</summary>
    public DateTime mHardCDTime;

    /// <summary>When the next charge comes back; the maximum date while none is missing.</summary>
    public DateTime mNextRecoverTime;
    [NonSerialized] public GeneratorTableData? mGeneratorTable;
}
