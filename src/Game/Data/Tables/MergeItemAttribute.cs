using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>Marks the id of something that can lie on a merge board, of whatever kind.</summary>
sealed class MergeItemAttribute() : RowOfAttribute(typeof(NormalItemTableData), typeof(GeneratorTableData), typeof(MakeMachineTableData));
