using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A prize on the track beside the dice board.</summary>
[Table(TableManager.Folder + "MonoPolyPassTableData.txt")]
public sealed class MonoPolyPassTableData : TableData<int>
{
    public int Level;

    /// <summary>Tickets from the prize before to this one.</summary>
    public int TargetNum;
    [Reward] public SerializeVector2[]? Rewards;
}
