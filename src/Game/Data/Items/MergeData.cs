using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

/// <summary>
/// The state of one item, wherever it is: on a board, in the bag, in a maker. The board's save section holds such
/// records. Boards ask it what may be done with it; what differs by kind is overridden there.
/// </summary>
[Serializable]
public class MergeData
{
    /// <summary>Its cell; -1 when it is not on a board.</summary>
    public int mSlotX, mSlotY;

    /// <summary>The item's id in the tables.</summary>
    public int ID;

    /// <summary>A bubble holds it.</summary>
    public bool mIsLock;

    /// <summary>Seconds until that bubble bursts.</summary>
    public float mLeftSeconds;

    [NonSerialized] public ItemType mItemType;

    /// <summary>The item's row in the table of its kind; null when there is none.</summary>
    [NonSerialized] public BaseMergeTableData? mBaseTableData;
    [NonSerialized] public ItemInfoTableData? mItemTableData;

    /// <summary>Nothing comes after it in its chain.</summary>
    [NonSerialized] public bool mIsHighestLevel;

    /// <summary>Its board calls <see cref="UpdateData"/> in every frame.</summary>
    [NonSerialized] public bool NeedUpdate;

    /// <summary>Its place in the open bag; -1 when it is not there.</summary>
    [NonSerialized] public int mIndexInBag = -1;

    /// <summary>It is used up; references to it are stale.</summary>
    [NonSerialized] public bool IsRecycled;

    /// <summary>Hears what happens to the item: the view that shows it.</summary>
    [NonSerialized] public Action<UIInfo>? mDoUI;
    [NonSerialized] UIInfo? param;

    /// <summary>It is in no table (any more). It stays in the save, but is not shown.</summary>
    public bool IsUnknown => !IsRecycled && (TableManager.Inst.GetBaseTableDataByID(ID) == null || TableManager.Inst.GetItemInfoByID(ID) == null);

    public bool IsSpecial => mBaseTableData is { IsSpecial: true };
    public bool IsTreasureBox => mBaseTableData is { IsTreasureBox: true };
    public bool IsCoinProp => mBaseTableData is { IsCoinProp: true };
    public bool IsFunctionProp => mBaseTableData is { IsFunctionProp: true };

    /// <summary>Makes it a fresh item of this row.</summary>
    public virtual void Init(BaseMergeTableData baseTable)
    {
        ID = baseTable.ID;
        ClearPosTag();
    }

    /// <summary>
    /// Finds all that is not saved, and catches up with the time that has passed. False when the tables do not know the item
    /// (any more): then it stays in the save, but must not be shown.
    /// </summary>
    public virtual bool InitFromSave()
    {
        mItemType = (ItemType)TableManager.Inst.TryGetBaseTabledataType(ID, out mBaseTableData);
        mItemTableData = TableManager.Inst.GetItemInfoByID(ID);
        mIsHighestLevel = TableManager.Inst.GetIsHighestLevel(mBaseTableData, mItemType);
        if (mIsLock) NeedUpdate = true;
        return mItemTableData != null;
    }

    /// <summary>Energy for one use.</summary>
    public virtual int NeedEnergy() => 0;

    /// <summary>The buff that using it brings, as <see cref="Data.AttrType"/>; 0 for none.</summary>
    public virtual int GetCanAddBuffID() => 0;

    /// <summary>Whether the next use is its last.</summary>
    public virtual bool DisappearAfterUse() => false;

    /// <summary>Whether it has been used up.</summary>
    public virtual bool DisappearNow() => false;

    /// <summary>What one use yields. Nothing changes until <see cref="OnUseSuccess"/> is called.</summary>
    /// <param name="Productions">(item, 0), or (attribute, amount) for ids up to <see cref="Core.ConstData.kAttrMaxID"/>. The list comes from the pool,
    /// and the caller gives it back. Null when it cannot be used.</param>
    public virtual bool Use(out List<SerializeVector2>? Productions)
    {
        Productions = null;
        return false;
    }

    /// <summary>Carries out a use whose yield has found its place.</summary>
    /// <param name="info">What the item's view shows; null for nothing.</param>
    public virtual void OnUseSuccess(out UIInfo? info) => info = null;

    /// <param name="realDeltaTime">Real seconds since the last call.</param>
    /// <param name="deltaTime">Game seconds of this frame.</param>
    public virtual void UpdateData(float realDeltaTime, float deltaTime) { }

    /// <summary>Ends its life.</summary>
    public virtual void Recycle()
    {
        IsRecycled = true;
        ID = 0;
        mIsLock = NeedUpdate = mIsHighestLevel = false;
        mLeftSeconds = 0;
        mItemType = ItemType.None;
        mBaseTableData = null;
        mItemTableData = null;
        mIndexInBag = -1;
        ClearPosTag();
    }

    /// <summary>Whether it rests until a cool-down is over.</summary>
    public virtual bool IsInHardCD() => false;

    /// <summary>Gems to end that rest now.</summary>
    public virtual int GetCDNeedGem() => 0;

    /// <summary>Gems to open the bubble that holds it.</summary>
    public virtual int GetUnlockNeedGem() => 0;

    /// <summary>The rest has been paid off.</summary>
    public virtual void KillCD() { }

    /// <summary>Generators need no rest from now on.</summary>
    public virtual void GenCDBuff() { }
    public virtual void RemoveGenCDBuff() { }

    /// <summary>Makers need no time from now on.</summary>
    public virtual void MakerCDBuff() { }
    public virtual void RemoveMakerCDBuff() { }

    /// <summary>A video has made its rest shorter.</summary>
    public virtual void ReduceCDByAd() { }

    /// <summary>Whether a video may open the bubble that holds it.</summary>
    public virtual bool CanUnLockByRV() => true;

    /// <summary>Whether a video may hurry it.</summary>
    public virtual bool CanSpeedUpByRV() => true;
    public virtual bool IsMakeMachine() => false;

    /// <summary>Whether a maker holds ingredients or a product.</summary>
    public virtual bool HasSthInKichen() => false;

    /// <summary>The ingredients that can still be taken back; null when there are none.</summary>
    public virtual List<MergeData>? GetDataKitchens() => null;

    /// <summary>Whether it is a generator or maker that works, not a part of one.</summary>
    public virtual bool IsWorkable() => false;

    public virtual bool CanMerge() => !mIsLock && !mIsHighestLevel;

    public void SetSlotPos(int x, int y) => (mSlotX, mSlotY) = (x, y);
    public (int X, int Y) GetSlotPos() => (mSlotX, mSlotY);
    public void ClearPosTag() => SetSlotPos(-1, -1);
    public void UnLockData() => mIsLock = false;
    public void RegistDoUI(Action<UIInfo>? handler) => mDoUI = handler;

    // Hot: every waiting item, every frame.
    protected void Tell(UIInfoType type, float param = 0, float param2 = 0)
    {
        if (mDoUI == null) return;
        this.param ??= new UIInfo();
        (this.param.type, this.param.param, this.param.param2) = (type, param, param2);
        mDoUI(this.param);
    }
}
