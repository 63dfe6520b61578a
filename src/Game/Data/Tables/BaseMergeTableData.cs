namespace Tarnmere.Game.Data.Tables;

/// <summary>What all things on a merge board have. Two equal ones merge into the row of the same type with the next level.</summary>
public abstract class BaseMergeTableData : TableData<int>
{
    public int ID;

    /// <summary>The chain that the item belongs to.</summary>
    public int MergeType;
    public int MergeLevel;

    /// <summary>Neither a plain item nor a dish: nobody orders it.</summary>
    public virtual bool IsSpecial => false;
    public virtual bool IsTreasureBox => false;

    /// <summary>Gold, gems, energy or experience to be picked up.</summary>
    public virtual bool IsCoinProp => false;

    /// <summary>A helper such as free energy for some minutes.</summary>
    public virtual bool IsFunctionProp => false;
}
