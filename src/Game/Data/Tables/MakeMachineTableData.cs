using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A maker: it turns what is dropped into it into something better, after a while.</summary>
[Table(TableManager.Folder + "MakeMachine.txt")]
public sealed class MakeMachineTableData : BaseMergeTableData
{
    /// <summary>The time of a recipe times this is the time it takes here. 0: only a part of a maker, which makes nothing.</summary>
    public float WorkTimeRate;

    /// <summary>Unused; part of the save format.</summary>
    public int WorkConsume;
}
