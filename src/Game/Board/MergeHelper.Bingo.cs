using Tarnmere.Game.Activities.Bingo;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Board;

// A bingo card is drawn like the orders of the customers: from what the player owns or can make.
public static partial class MergeHelper
{
    /// <summary>Draws a card and starts it. Nothing happens when the table lacks one of its rows for the player's level.</summary>
    public static void GenerateBingoData()
    {
        var level = Player.GetPlayerLevel();
        var rows = Enumerable.Range(1, BingoData.Side).Select(line =>
            Tables.mBingoTable?.Values.Where(row => row.LineIndex == line && row.PlayerLevel >= level).MinBy(static row => row.PlayerLevel));
        if (rows.Contains(null)) return;
        var card = new BingoItemData?[BingoData.Side, BingoData.Side];
        var (owned, used) = (OwnedRows(), new List<int>());
        foreach (var (x, row) in rows.Index())
        {
            var freeColumns = Enumerable.Range(0, BingoData.Side).ToList();
            for (var i = 0; i < BingoData.Side; i++)
            {
                var id = DrawBingoItem(row!, isProduct: i < row!.ReceptsNum, owned, used);
                var y = Chance.Pick(freeColumns);
                freeColumns.Remove(y);
                card[x, y] = new BingoItemData { Pos = new SerializeVector2(x, y), ID = id };
            }
        }
        Player.mBingoData.InitBingoGameData(card, Player.GetSpecialFish());
    }

    static int DrawBingoItem(BingoTableData row, bool isProduct, List<NormalItemTableData> owned, List<int> used)
    {
        var level = Host.Current.Random.Range(row.LowLevel, row.HighLevel + 1) + (isProduct ? ProductLevel : 0);
        var id = GetOneDynamicOrder(level, owned, used);
        if (id <= 0) id = GetOneDynamicOrder(level, owned, UsedIds: null);
        return id > 0 ? id : isProduct ? ConstData.kBingoDefaultID2 : ConstData.kBingoDefaultID;
    }
}
