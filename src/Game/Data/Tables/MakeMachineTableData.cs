using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A maker: it turns ingredients into a product after some time.</summary>
[Table(TableManager.Folder + "MakeMachine.txt")]
public sealed class MakeMachineTableData : BaseMergeTableData
{
    /// <summary>A factor for the making times of recipes. 0: only a part of a maker, which makes nothing.</summary>
    public float WorkTimeRate;

    /// <summary>Unused.</summary>
    public int WorkConsume;
}
