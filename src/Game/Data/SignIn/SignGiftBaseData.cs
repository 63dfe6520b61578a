namespace Tarnmere.Game.Data.SignIn;

/// <summary>A gift of the daily sign-in.</summary>
[Serializable]
public abstract partial class SignGiftBaseData
{
    /// <summary>The counts by reward id.</summary>
    public Dictionary<int, int> RewardIDCounts = [];
    bool canDouble;
    bool received;
    int day;

    /// <summary>A video doubles it.</summary>
    public bool CanDouble { get => canDouble; set => canDouble = value; }
    public bool Received { get => received; set => received = value; }

    /// <summary>The number of claims after which it is due.</summary>
    public int Day { get => day; set => day = value; }
}
