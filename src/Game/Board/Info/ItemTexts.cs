using Tarnmere.Engine.Text;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Board.Info;

/// <summary>Fills labels with an item's texts.</summary>
static class ItemTexts
{
    /// <summary>The description; that of a buff item names its minutes.</summary>
    public static void ShowDescription(Label label, ItemInfoTableData? info, BaseMergeTableData? row)
    {
        var seconds = row is NormalItemTableData { Obtains: [var first, ..] } ? first.y : 0;
        label.Key = info?.DescKey;
        label.SetArguments(MergeHelper.IsBuffProp(row) ? (seconds / 60).ToString() : null);
    }
}
