namespace Tarnmere.Game.Data.Player;

/// <summary>The videos watched for one kind of help.</summary>
[Serializable]
public struct RVInfo()
{
    public int usedTimes;

    /// <summary>The times of the latest views, oldest first.</summary>
    public Queue<DateTime> usedRecords = new();
}
