namespace Tarnmere.Game.Core;

// Spelled exactly like the files, misspellings included.
public static partial class ConstData
{
    const string CommonSounds = Root + "Audio/CommonAudio/";
    const string MergeSounds = Root + "Audio/InMerge/";
    const string RenewableSounds = Root + "AudioCDN/";
    const string MinerSounds = Root + "Audio/Miner/";
    const string StorySounds = Root + "Story/Audio/";

    // Everywhere
    public const string kSoundNormalClick = CommonSounds + "Click.mp3";
    public const string kOpenUISoundPath = CommonSounds + "OpenUI.mp3";
    public const string kEnergyPath = CommonSounds + "Energy.mp3";
    public const string kDiamondPath = CommonSounds + "Diamond.mp3";
    public const string kFishBowl_CompletedPath = CommonSounds + "FishBowl_Completed.mp3";
    public const string kDec_CompletedPath = CommonSounds + "Dec_Completed.mp3";
    public const string kDec_BeginPath = CommonSounds + "Dec_Begin.mp3";

    /// <summary>Instead of the one above, without looping, in the aquariums 1006 and 1008.</summary>
    public const string kDec_Begin_1008 = CommonSounds + "Dec_Begin_1008.mp3";
    public const string kSoundPath_LevelUp = CommonSounds + "LevelUp.mp3";
    public const string kSoundPath_GemShop = CommonSounds + "OpenUI_Shop.mp3";
    public const string kExp = CommonSounds + "Exp.mp3";
    public const string kAquariumExp = CommonSounds + "Exp_FishBowl.mp3";
    public const string kGetCoin = CommonSounds + "Coin.mp3";
    public const string kFishIn = CommonSounds + "FishIn.mp3";
    public const string kLockBreak = CommonSounds + "LockBreak.mp3";
    public const string DialoguePop = CommonSounds + "DialoguePop.mp3";
    public const string kSoundPath_OrderReady = CommonSounds + "Task_Submit.mp3";
    public const string kSoundPath_MakerIn = CommonSounds + "Maker_In.mp3";
    public const string kTouchFish = CommonSounds + "TouchFish.mp3";
    public const string kTouchDecorations = CommonSounds + "TouchDecorations.mp3";
    public const string kFly_Item = CommonSounds + "Fly_Item.mp3";
    public const string kSound_OpenBounds = CommonSounds + "OpenUI_Bouns.mp3";
    public const string kSound_DoubleReward = CommonSounds + "Double.mp3";
    public const string kSound_Bonus = CommonSounds + "collectionBonus.mp3";
    public const string kSound_OpenHandBookReward = CommonSounds + "OpenHandBookReward.mp3";
    public const string kSoundPath_ShovelBroken = CommonSounds + "ShovelBroken.mp3";
    public const string kDouble = kSound_DoubleReward;
    public const string kSound_Pop2 = CommonSounds + "pop2.mp3";

    // Music
    public const string kBGMusicInMerge = Root + "Audio/BackGroundMerge/Music_Merge.mp3";
    public const string kBGMusicOpen = Root + "Audio/BackGroundFirstEnter/Music_Open{0}.mp3";
    public const string kBGMusicInHome = Root + "Audio/BackGroundHome/Music_Home.mp3";

    // Merge scene
    /// <summary>{0} is a number from 1 to <see cref="kMergeSoundCount"/>.</summary>
    public const string kMergeSoundPath = MergeSounds + "Merge{0}.mp3";
    public const string kGenSoundPath = MergeSounds + "Generate_Click.mp3";
    public const string kInvaildSoundPath = MergeSounds + "Invalid.mp3";
    public const string kClickBubbleSoundPath = MergeSounds + "Pop.mp3";
    public const string kOpenBubbleSoundPath = MergeSounds + "Pop_Break.mp3";
    public const string kSoundPath_AllTaskRewardOpen = MergeSounds + "Task_AllRewardOpen.mp3";
    public const string kSoundPath_TaskRoundFinish = MergeSounds + "Task_AllReward.mp3";
    public const string kSoundPath_MakeComplete = MergeSounds + "Maker_Complete.mp3";
    public const string kSoundPath_MakeOut = MergeSounds + "Maker_Out.mp3";
    public const string kSoundPath_Making = MergeSounds + "Making_{0}.mp3";
    public const string kSound_KillCD = MergeSounds + "Cd_skip.mp3";
    public const string kSound_SortMerges = MergeSounds + "Sort.mp3";
    public const string kSound_Sicssors = MergeSounds + "UseSicssors.mp3";
    public const string kSoundPath_CollectItem = MergeSounds + "collectionNum.mp3";
    public const string kSoundPath_NoCDBuff = MergeSounds + "Prop_NoCd.mp3";

    // Activities whose content can be renewed
    public const string kSound_Shaozi = RenewableSounds + "shaozi.mp3";
    public const string kSound_Capture = RenewableSounds + "Capture.mp3";
    public const string kSound_Capture_Roll6 = RenewableSounds + "Capture_Roll6.mp3";
    public const string kSound_Dice_Roll = RenewableSounds + "Dice_Roll.mp3";
    public const string kSound_Money_fly = RenewableSounds + "Money_fly.mp3";
    public const string kSound_Dice_fly = RenewableSounds + "Dice_fly.mp3";
    public const string kSound_QuestionMark_Flop = RenewableSounds + "QuestionMark_Flop.mp3";
    public const string kSoundPath_Triple = RenewableSounds + "KitchenOrder_Triple.mp3";
    public const string kSoundPath_Potlid = RenewableSounds + "Capture6.mp3";
    public const string kSoundPath_KitchenDice = RenewableSounds + "KitchenOrder_Dice.mp3";
    public const string kSoundPath_Spalutor = RenewableSounds + "spatula_fly.mp3";
    public const string kSoundPath_KitchenOrderDiceOver = RenewableSounds + "KitchenOrder_fly_Ingredients.mp3";
    public const string kSoundPath_KitchenOrderArrive = RenewableSounds + "KitchenOrder_Arrive_Ingredients.mp3";

    // Mine
    public const string kSoundPath_ShovelDropped = MinerSounds + "ShovelDropped.mp3";
    public const string kSoundPath_DropMiners = MinerSounds + "ShovelDropped.mp3";
    public const string kSoundPath_ShovelCollision = MinerSounds + "ShovelCollision.mp3";
    public const string kSoundPath_BricksBroken = MinerSounds + "BricksBroken.mp3";
    public const string kSoundPath_EarthBroken = MinerSounds + "EarthBroken.mp3";
    public const string kSoundPath_GoldBroken = MinerSounds + "GoldBroken.mp3";
    public const string kSoundPath_LevelGift_Open = MinerSounds + "LevelGift_Open.mp3";
    public const string kSoundPath_CrystalsBroken = MinerSounds + "CrystalsBroken.mp3";
    public const string kSoundPath_SuccessGift_Open = MinerSounds + "SuccessGift_Open.mp3";
    public const string kSoundPath_GeneralBroken = MinerSounds + "GeneralBroken.mp3";
    public const string kSoundPath_Rocket = MinerSounds + "Rocket.mp3";
    public const string kSoundPath_Boss = MinerSounds + "Boss.mp3";
    public const string kSoundPath_Boss_Hit = MinerSounds + "Boss_Hit.mp3";
    public const string kSoundPath_Boss_Die = MinerSounds + "Boss_Die.mp3";
    public const string kSoundPath_EnergyBroken = MinerSounds + "EnergyBroken.mp3";
    public const string kSoundPath_MinerSuccess = MinerSounds + "MinersLevelSuccess.mp3";
    public const string kSoundPath_MinerFailed = MinerSounds + "MinersLevelFail.mp3";

    // Story
    public const string kSoundPath_StoryComplete = StorySounds + "StoryComplete.mp3";
    public const string kSoundPath_StoryLight = StorySounds + "StoryLight.mp3";
    public const string kSoundPath_StoryFinish = StorySounds + "StoryFinish.mp3";

    // Small games of the board game
    public const string kSoundPath_FilpCard = Root + "TreasureHouseCDN/Sounds/Flop.mp3";
    public const string kSoundPath_FilpAllCard = Root + "TreasureHouseCDN/Sounds/Flop3.mp3";
    public const string kSoundPath_ShootBubbleBegin = Root + "ShootBubble/sounds/bubbles_begin.mp3";
    public const string kSoundPath_MiniGameBGM = Root + "MiniGameSettleCDN/Sounds/MiniGame_Pop_BGM.mp3";
    public const string kSoundPath_MiniGameSettle = Root + "MiniGameSettleCDN/Sounds/bubbles_success.mp3";

    // Wiping the glass
    public const string kSound_WipeWindow = Root + "WipeGlasses/Sound/wipeWindow.mp3";

    // Bingo
    public const string kSoundPath_BingoLine = Root + "Audio/Bingo/Bingo_Row_Completed.mp3";
}
