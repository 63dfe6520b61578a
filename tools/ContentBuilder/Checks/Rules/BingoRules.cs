using Tarnmere.Game.Core;

namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Every line of a bingo card can be filled at every level.</summary>
internal sealed class BingoRules : IGameRules
{
    public void Check(GameTables tables)
    {
        var reach = tables.Reach;
        foreach (var line in Enumerable.Range(1, 5))
        {
            var rows = tables.Bingo.Values.Where(r => r.LineIndex == line).OrderBy(static r => r.PlayerLevel).ToArray();
            tables.Need<Game.Data.Tables.BingoTableData>(rows.Length > 0 && rows[^1].PlayerLevel >= tables.Levels.Count,
                $"line {line} has no row for the highest level.");
            var level = ConstData.kBingoOpenLevel;
            foreach (var row in rows)
            {
                tables.Need(row.LowLevel <= row.HighLevel && row.ReceptsNum is >= 0 and <= 5, row, "LowLevel, HighLevel or ReceptsNum cannot be.");
                for (var order = row.LowLevel; order <= row.HighLevel; order++)
                {
                    tables.Need(reach.Choice(order, level) >= 5, row, $"at level {level} there are too few items of the order level {order}.");
                    tables.Need(row.ReceptsNum == 0 || reach.Choice(order + 100, level) >= 2, row,
                        $"at level {level} there are too few products of the order level {order + 100}.");
                }
                level = row.PlayerLevel + 1;
            }
        }
    }
}
