namespace Tarnmere.Game.Data.Schedule;

/// <summary>The kinds of activity. Tables and saves hold the numbers.</summary>
public enum ActivityType
{
    UnKnowActivity = 0,

    /// <summary>The merge pass.</summary>
    PassAct = 11,

    /// <summary>The board game.</summary>
    MonoPoly = 12,
    CinderellaBall = 21,
    Alice = 23,
    MergeMiners = 31,
    KitchenOrderGame = 32,
}
