using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>Marks a column that holds the id of a merge item of any kind.</summary>
sealed class MergeItemAttribute() : RowOfAttribute(typeof(NormalItemTableData), typeof(GeneratorTableData), typeof(MakeMachineTableData));
