using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>What goes into a maker for one dish.</summary>
[Table(TableManager.Folder + "Recipe.txt")]
public sealed class RecipeTableData : TableData<int>
{
    [RowOf(typeof(NormalItemTableData))] public int ProductionId;

    /// <summary>Merge type of the makers that can make it.</summary>
    public int MakeMachineType;

    /// <summary>The ingredients in any order. What is needed twice stands twice.</summary>
    [RowOf(typeof(NormalItemTableData))] public int[]? RawProps;

    /// <summary>Seconds in a maker whose rate is 1.</summary>
    public int MakingTime;

    /// <summary>Seconds that one gem saves.</summary>
    public int RecoverPerGem;

    /// <summary>Seconds that a video saves.</summary>
    public int RecoverPerRV;

    /// <summary>Gems to stop the making and get the ingredients back.</summary>
    public int UndoCost;
}
