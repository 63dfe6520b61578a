using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data;

// None of this saves: the bag is saved together with the board, from which its items come and to which they go.
public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="MergeCoreData.Bag"/>
    public IReadOnlyList<MergeData> GetMergeBagDatas() => mMergeCoreData.Bag;

    /// <summary>How many slots are open.</summary>
    public int GetPlayerBagsUnlockCount() => mMergeCoreData.mBagUnLockCount;

    /// <summary>How many of them were bought.</summary>
    public int GetPlayerUnlockBagsByGemTimes() => mMergeCoreData.mUnlockBagSlotByGemTimes;

    public bool IsBagFull() => mMergeCoreData.IsBagFull;

    /// <summary>Opens a slot that has been paid.</summary>
    public void UnlockBagSlot()
    {
        if (mMergeCoreData.OpenBagSlot()) mMergeCoreData.mUnlockBagSlotByGemTimes++;
    }

    /// <summary>Opens a slot when the level that the player has just reached brings one.</summary>
    public void TryToUnlockBagSlotByLevel(int level)
    {
        if (GlobalFunc.CanUnlockBagSlotThisLevel(level) && mMergeCoreData.OpenBagSlot()) MessageCenter.Inst.PublishMessage(MessageType.ChangeBag);
    }

    /// <inheritdoc cref="MergeCoreData.CheckBag"/>
    public void CheckBagInfo() => mMergeCoreData.CheckBag();

    public void PushItemToBag(MergeData item)
    {
        mMergeCoreData.PutInBag(item);
        MessageCenter.Inst.PublishMessage(MessageType.ChangeBag);
    }

    public void RemoveItemFromBag(MergeData item)
    {
        mMergeCoreData.TakeFromBag(item);
        MessageCenter.Inst.PublishMessage(MessageType.ChangeBag);
    }
}
