namespace Tarnmere.Game.Activities.Miner;

/// <summary>How far the end of a level has come. The settlement moves it on; the mine's window acts on it when it is on top again.</summary>
public enum GameWndState
{
    Nothing = 0,

    /// <summary>The finds are collected; the next level is due.</summary>
    AfterBottomRewards = 1,

    /// <summary>The box of the passed level is being shown.</summary>
    AfterSliderAnim = 2,

    /// <summary>That box is collected.</summary>
    AfterTopRewards = 3,

    /// <summary>A fish from a box is collected; the player goes home to see it.</summary>
    AfterFishRewards = 4,

    /// <summary>The finds of the last level are being shown.</summary>
    BeforeFinalBotRewards = 5,

    /// <summary>Those finds are collected; the final fish is due.</summary>
    AfterFinalBotRewards = 6,

    /// <summary>The final fish is being shown.</summary>
    AfterTopFinalRewards = 7,

    /// <summary>The time has run out while the window was open.</summary>
    TimeEndOnLine = 8,
}
