namespace Tarnmere.Game.Data.Player;

/// <summary>The videos watched for one kind of help.</summary>
[Serializable]
public struct RVInfo()
{
    public int usedTimes;

    /// <summary>When the latest were watched, oldest first.</summary>
    public Queue<DateTime> usedRecords = new();
}
