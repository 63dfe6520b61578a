using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Boards;
using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data;

// Nothing here saves: the bag is saved together with the board.
public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="MergeCoreData.Bag"/>
    public IReadOnlyList<MergeData> GetMergeBagDatas() => mMergeCoreData.Bag;

    /// <summary>The number of unlocked slots.</summary>
    public int GetPlayerBagsUnlockCount() => mMergeCoreData.mBagUnLockCount;

    /// <summary>The number of slots bought with gems.</summary>
    public int GetPlayerUnlockBagsByGemTimes() => mMergeCoreData.mUnlockBagSlotByGemTimes;

    public bool IsBagFull() => mMergeCoreData.IsBagFull;

    /// <summary>Unlocks a slot that the caller has charged gems for.</summary>
    public void UnlockBagSlot()
    {
        if (mMergeCoreData.OpenBagSlot()) mMergeCoreData.mUnlockBagSlotByGemTimes++;
    }

    /// <summary>Unlocks a slot if the level just reached grants one.</summary>
    public void TryToUnlockBagSlotByLevel(int level)
    {
        if (GlobalFunc.CanUnlockBagSlotThisLevel(level) && mMergeCoreData.OpenBagSlot()) MessageCenter.Inst.PublishMessage(MessageType.ChangeBag);
    }

    /// <inheritdoc cref="MergeCoreData.CheckBag"/>
    public void CheckBagInfo() => mMergeCoreData.CheckBag();

    /// <summary>Lets the makers in the bag finish their products. The main board calls it in every frame.</summary>
    public void UpdateMakersInBag()
    {
        var bag = GetMergeBagDatas();
        for (var i = 0; i < bag.Count; i++)
            if (bag[i] is MergeMakerData { mIsWorking: true } maker) maker.UpdateData(0, 0);
    }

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
