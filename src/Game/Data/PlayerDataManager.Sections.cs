using Tarnmere.Game.Data.Saved;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    // A section is never missing: what could not be read begins anew.
    public BaseData mPlayerData = new();
    public MergeCoreData mMergeCoreData = new();
    public MergeBookData mMergeBookData = new();
    public ShopData mShopData = new();
    public BingoData mBingoData = new();
    public AllAquariumsData mAquariumData = new();
    public AllGiftPackData mAllGiftPackData = new();
    public DailyGiftRoundData mDailyGiftRoundData = new();
    public ActivityGroupData mActivityGroupData = new();
}
