namespace Tarnmere.Game.Board;

/// <summary>A machine that makes products from ingredients.</summary>
public class MergeMakerData : MergeData
{
    /// <summary>The ingredients inside; null or empty when there are none.</summary>
    public List<MergeData>? mDatasInKitch;
}
