namespace Tarnmere.Game.Data.Player;

/// <summary>The player's counters. The same numbers are reward ids in tables and saves.</summary>
public enum AttrType
{
    lv = 0,
    exp = 1,
    gold = 2,
    gem = 3,
    energy = 4,

    /// <summary>Prosperity of the current aquarium.</summary>
    fishExp = 5,
    PotLid = 6,
    GenFreeCD = 7,
    MakerFreeCD = 8,
    FreeEnergy = 9,

    /// <summary>Placeholder in tables for the player's next special fish.</summary>
    SpecialFish = 10,

    /// <summary>Experience of the merge pass.</summary>
    Fossil = 11,

    /// <summary>Days of raised energy cap.</summary>
    EnergyMaximum = 12,
    CinderellaMagic = 13,
    MonoPolyMoney = 14,
    MonoPolyDice = 15,
    AliceMagic = 16,
    MinerMoney = 17,
    KitchenSpatula = 18,
}
