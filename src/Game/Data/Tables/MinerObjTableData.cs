using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A thing in the mine.</summary>
[Table(TableManager.Folder + "MinerObjTable.txt")]
public sealed class MinerObjTableData : TableData<int>
{
    public int ID;

    /// <summary>0 digger, 1 block, 2 barrel of rockets, 3 chest, 4 the present at the end, 5 boss, 6 gold, 7 gem, 8 energy, 9 rocket, 10 ore.</summary>
    public int Type;
    public int Health;

    /// <summary>What it takes from the health of whatever it meets.</summary>
    public int Attack;

    /// <summary>Not 0: a digger strong enough goes straight through.</summary>
    public int CanThrough;

    /// <summary>Unused.</summary>
    public float Spring;
    public float Speed;
    public int Level;

    /// <summary>Canvas units.</summary>
    public int Width;
    public int Height;
}
