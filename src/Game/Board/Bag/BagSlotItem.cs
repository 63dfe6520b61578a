using Tarnmere.Game.Board.Sections;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Board.Bag;

/// <summary>A cell of the bag: open, or covered and perhaps locked.</summary>
public sealed class BagSlotItem : SlotItemBase
{
    /// <summary>Its place in reading order, in which the cells open.</summary>
    public int mSlotIndex;
    public bool IsUnlock;

    public override Node? OverlayRoot => mRoot?.selectingRoot;

    /// <summary>The level that brings the next free cell; null when no more will come.</summary>
    static int? NextFreeLevel => GlobalFunc.GetUnlockBagSlotNeedLevel() is var level && level > PlayerDataManager.Inst.GetPlayerLevel() ? level : null;

    public void SetData(int index, int unlockCount)
    {
        mSlotIndex = index;
        IsUnlock = index < unlockCount;
        if (IsUnlock) return;
        this.AddSection<BagCoverSection>();
        if (index == unlockCount) this.AddSection<BagSlotLockSection>().SetData(BagSlotLockSection.GemLock, GlobalFunc.GetUnlockBagSlotNeedGem());
        if (index == unlockCount + 1 && NextFreeLevel is { } level) this.AddSection<BagSlotLockSection>().SetData(BagSlotLockSection.LevelLock, level);
    }

    /// <summary>Opens the cell at once; <paramref name="onAnimOver"/> follows when its padlock has gone.</summary>
    public void UnLockSlot(Action? onAnimOver)
    {
        IsUnlock = true;
        this.RemoveSection<BagCoverSection>();
        if (this.GetSection<BagSlotLockSection>() == null) onAnimOver?.Invoke();
        else this.RecycleSection<BagSlotLockSection>(onAnimOver);
    }

    public void ChangeToGemLock()
    {
        var isNew = this.GetSection<BagSlotLockSection>() == null;
        this.AddSection<BagSlotLockSection>().ChangToGemLock(GlobalFunc.GetUnlockBagSlotNeedGem(), isNew);
    }

    public void ChangeToLevelLock()
    {
        if (NextFreeLevel is { } level) this.AddSection<BagSlotLockSection>().ChangeToLevelLock(level);
    }
}
