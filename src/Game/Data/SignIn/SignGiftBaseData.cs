namespace Tarnmere.Game.Data.SignIn;

/// <summary>A gift for coming back.</summary>
[Serializable]
public abstract partial class SignGiftBaseData
{
    /// <summary>How many of each reward.</summary>
    public Dictionary<int, int> RewardIDCounts = [];
    bool canDouble;
    bool received;
    int day;

    /// <summary>A video doubles it.</summary>
    public bool CanDouble { get => canDouble; set => canDouble = value; }
    public bool Received { get => received; set => received = value; }

    /// <summary>After how many gifts it is due.</summary>
    public int Day { get => day; set => day = value; }
}
