namespace Tarnmere.Game.Activities.Miner;

/// <summary>Why a level is built.</summary>
public enum StartGameType
{
    FirstOpen = 0,
    NewLevel = 1,
    Replay = 2,
}
