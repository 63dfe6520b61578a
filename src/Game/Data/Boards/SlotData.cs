using Tarnmere.Game.Data.Format;

namespace Tarnmere.Game.Data.Boards;

/// <summary>A cell of the main board as it is saved.</summary>
[Serializable, DefaultWhenMissing]
public sealed class SlotData
{
    public SlotFlag SlotFlag;

    /// <summary>The player level at which a lock opens.</summary>
    public int unlockLevel;

    /// <summary>The frozen item, or the one that a free cell begins with.</summary>
    public int MergeId;

    /// <summary>Which picture of a box, from 1 to 3.</summary>
    public int BoxType;

    public bool IsEmpty() => SlotFlag == SlotFlag.None;

    /// <summary>Whether all of these flags are set.</summary>
    public bool HasFlag(SlotFlag flag) => (SlotFlag & flag) == flag;
    public void SetFlag(SlotFlag flag, bool on) => SlotFlag = on ? SlotFlag | flag : SlotFlag & ~flag;
}
