using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A dish of the kitchen game; they are cooked one after another.</summary>
[Serializable]
[Table(TableManager.Folder + "KitchenOrder.txt")]
public sealed class KitchenOrderTaskData : TableData<int>
{
    public int Index;
    [RowOf(typeof(NormalItemTableData))] public int ProcdutionID;

    /// <summary>(ingredient, count).</summary>
    [RowOf(typeof(NormalItemTableData))] public SerializeVector2[]? KitchenRaws;
    [Reward] public SerializeVector2[]? KitchenRewards;
}
