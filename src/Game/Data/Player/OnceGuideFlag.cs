namespace Tarnmere.Game.Data.Player;

/// <summary>The one-time guides.</summary>
[Flags]
public enum OnceGuideFlag
{
    None = 0,
    GetMergeCard = 1 << 0,
    ClickSort = 1 << 1,
    BuyFish = 1 << 2,
    EnterMerge = 1 << 3,
    WeakClickMerge = 1 << 4,
    GuideHandBook = 1 << 5,
    ChangeFishBowl = 1 << 9,
    UseGenCDFree = 1 << 10,
    UseMakerCDFree = 1 << 11,
    UseEnergyFree = 1 << 12,
    MergePass = 1 << 13,
    CinderellaBall = 1 << 14,
    Monopoly = 1 << 15,
    Alice = 1 << 16,
    MinerGame = 1 << 17,
    StoryGuide = 1 << 18,
    StoryGuideSecond = 1 << 19,
    KitchenOrderGuide = 1 << 20,
    All = (1 << 21) - 1,
}
