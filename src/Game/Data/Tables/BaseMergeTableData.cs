namespace Tarnmere.Game.Data.Tables;

/// <summary>The columns that all merge items share. Two equal items merge into the row of the same type with the next level.</summary>
public abstract class BaseMergeTableData : TableData<int>
{
    public int ID;

    /// <summary>The chain that the item belongs to.</summary>
    public int MergeType;
    public int MergeLevel;

    /// <summary>Neither a plain item nor a product, so it is never ordered.</summary>
    public virtual bool IsSpecial => false;
    public virtual bool IsTreasureBox => false;

    /// <summary>Gold, gems, energy or experience to be picked up.</summary>
    public virtual bool IsCoinProp => false;

    /// <summary>A function item, such as a timed buff.</summary>
    public virtual bool IsFunctionProp => false;
}
