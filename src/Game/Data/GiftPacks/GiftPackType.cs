namespace Tarnmere.Game.Data.GiftPacks;

/// <summary>The groups of gift packs. Tables and saves hold the numbers.</summary>
public enum GiftPackType
{
    UnKnowType = 0,
    NoviceGiftPack = 1,
    LevelGiftPack = 2,
    EnergyGiftPack = 3,
    HolidayGiftPack = 4,
    GiftFive = 5,
    GiftSix = 6,
    Cinderella = 7,
    Monopoly = 8,
    Alice = 9,
    Miner = 10,
    KitchenOrderGame = 32,
}
