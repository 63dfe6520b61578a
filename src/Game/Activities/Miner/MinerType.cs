namespace Tarnmere.Game.Activities.Miner;

/// <summary>What a thing in the mine is. The table of mine objects holds the numbers.</summary>
public enum MinerType
{
    Shovel = 0,
    Block = 1,
    RocketBlock = 2,
    Chest = 3,
    EndGift = 4,
    Boss = 5,
    Gold = 6,
    Dimond = 7,
    Energy = 8,
    Rocket = 9,
    MinerCurrency = 10,
}
