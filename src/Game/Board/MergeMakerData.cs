using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Board;

/// <summary>A machine that makes products from ingredients.</summary>
[Serializable]
public class MergeMakerData : MergeData
{
    [NonSerialized] public MakeMachineTableData? mMakeMachineTableData;

    /// <summary>The ingredients inside; null or empty when there are none.</summary>
    public List<MergeData>? mDatasInKitch;
    public DateTime FinishMakeTime;

    /// <summary>What has been made and waits to be taken out.</summary>
    public MergeData? mProduction;
    public bool mIsWorking;
}
