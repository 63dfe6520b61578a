using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Book;
using Tarnmere.Game.Data.GiftPacks;
using Tarnmere.Game.Data.Offers;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Data.SignIn;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    // A section is never null: one that could not be read is reset.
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
