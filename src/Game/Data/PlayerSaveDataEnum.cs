namespace Tarnmere.Game.Data;

/// <summary>The sections of the player's progress. Each is a file of that name.</summary>
public enum PlayerSaveDataEnum
{
    PlayerBaseData = 0,
    MergeCoreData = 1,
    MergeBookData = 2,
    ShopData = 3,
    BingoData = 4,
    FishBowlData = 5,
    GiftPackData = 6,
    DailyGiftData = 7,
    ActivityData = 8,
}
