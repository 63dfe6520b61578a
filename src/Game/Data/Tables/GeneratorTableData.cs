using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A generator: it produces items when tapped.</summary>
[Table(TableManager.Folder + "Generator.txt")]
public sealed class GeneratorTableData : BaseMergeTableData
{
    /// <summary>The maximum number of charges. 0: only a part of a generator, which produces nothing.</summary>
    public int CanUseTime;

    /// <summary>Energy for a tap.</summary>
    public int ConsumeEnergy;

    /// <summary>Charges restored when a hard cool-down ends.</summary>
    public int RecoverPoint;

    /// <summary>The length of the hard cool-down in seconds.</summary>
    public int RecoverCD;

    /// <summary>Seconds of cool-down that one gem removes.</summary>
    public int RecoverPerGem;

    /// <summary>Seconds of cool-down that a video removes. 0: no video is offered.</summary>
    public int RecoverPerRV;

    /// <summary>(item, weight): each tap draws one.</summary>
    [MergeItem] public SerializeVector2[]? Productions;
}
