using Tarnmere.Engine.References;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>Something that gives items when it is tapped.</summary>
[Table(TableManager.Folder + "Generator.txt")]
public sealed class GeneratorTableData : BaseMergeTableData
{
    /// <summary>Taps when it is full. 0: only a part of a generator, which gives nothing.</summary>
    public int CanUseTime;

    /// <summary>Energy for a tap.</summary>
    public int ConsumeEnergy;

    /// <summary>Taps that come back when a rest ends.</summary>
    public int RecoverPoint;

    /// <summary>Seconds of a rest.</summary>
    public int RecoverCD;

    /// <summary>Seconds of rest that one gem saves.</summary>
    public int RecoverPerGem;

    /// <summary>Seconds of rest that a video saves. 0: no video is offered.</summary>
    public int RecoverPerRV;

    /// <summary>(item, weight): each tap draws one.</summary>
    [MergeItem] public SerializeVector2[]? Productions;
}
