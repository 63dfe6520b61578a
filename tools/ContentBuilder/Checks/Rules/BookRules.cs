using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Prices and the collection book, which every player must be able to fill.</summary>
internal sealed class BookRules : IGameRules
{
    public void Check(GameTables tables)
    {
        var pages = new Dictionary<string, int>();
        var icons = new Dictionary<SerializeStrVector2, int>();
        foreach (var info in tables.Infos.Values)
        {
            tables.Need(icons.TryAdd(info.IconName, info.ID), info, $"IconName: {icons[info.IconName]} looks the same.");
            if (info.PageInBook > 0)
            {
                tables.Need(info.TitleInBook != "" && !info.TitleInBook.Contains('|'), info, "TitleInBook: it is missing, or breaks the path of the red dot.");
                tables.Need(pages.TryAdd(info.TitleInBook, info.PageInBook) || pages[info.TitleInBook] == info.PageInBook, info,
                    $"the group {info.TitleInBook} begins on page {pages[info.TitleInBook]}.");
            }
            if (tables.Find(info.ID) is { } item) CheckPrice(info, item, tables);
            else tables.Need(info.ID <= ConstData.kAttrMaxID, info, $"{info.ID} is neither an item nor an attribute.");
        }
        foreach (var page in Enumerable.Range(1, pages.Values.DefaultIfEmpty().Max()))
            tables.Need<ItemInfoTableData>(pages.ContainsValue(page), $"page {page} of the collection book is empty.");
        CheckThatAllCanBeHad(tables);
    }

    static void CheckPrice(ItemInfoTableData info, BaseMergeTableData item, GameTables tables)
    {
        tables.Need(info.IsMaxLevel == (tables.IsHighest(item) ? 1 : 0), info, "IsMaxLevel does not agree with the chain.");
        tables.Need(info.BuyPrice > 0, info, "it has no worth (BuyPrice).");
        tables.Need(info.SellPrice <= info.BuyPrice * 4, info, "SellPrice: buying and selling it would pay.");
        var before = tables.ChainOf(item).LastOrDefault(i => i.MergeLevel < item.MergeLevel);
        if (info.PageInBook > 0 && before != null && tables.Infos.GetValueOrDefault(before.ID) is { } cheaper)
            tables.Need(info.BuyPrice > cheaper.BuyPrice, info, $"BuyPrice: it is worth no more than {before.ID}, from which it is merged.");
    }

    /// <summary>Computes the closure of everything that the player can obtain.</summary>
    static void CheckThatAllCanBeHad(GameTables tables)
    {
        var had = new HashSet<int>();
        var next = new Queue<int>(tables.Board.Values.Select(static c => c.Item)
            .Concat(tables.Levels.Values.SelectMany(static l => Ids(l.LevelRewards).Concat(Ids(l.RoundRewards))))
            .Concat(tables.Tasks.Values.SelectMany(static t => Ids(t.Rewards)))
            .Concat(ConstData.ShopDaily_ID1).Concat(ConstData.kGemShopGiftPool));
        while (next.TryDequeue(out var id))
        {
            if (tables.Find(id) is not { } item || !had.Add(id)) continue;
            foreach (var higher in tables.ChainOf(item).Where(i => i.MergeLevel == item.MergeLevel + 1)) next.Enqueue(higher.ID);
            foreach (var yield in item is GeneratorTableData generator ? Ids(generator.Productions) : item is NormalItemTableData { ObtainType: not 4 } normal
                ? Ids(normal.Obtains) : [])
                next.Enqueue(yield);
            foreach (var recipe in tables.Recipes.Values)
                if ((recipe.RawProps ?? []).All(had.Contains) && had.Any(h => tables.Makers.GetValueOrDefault(h)?.MergeType == recipe.MakeMachineType))
                    next.Enqueue(recipe.ProductionId);
        }
        foreach (var info in tables.Infos.Values)
            tables.Need(info.PageInBook <= 0 || had.Contains(info.ID), info, "it stands in the collection book, but nobody can ever have it.");
    }

    static IEnumerable<int> Ids(SerializeVector2[]? pairs) => (pairs ?? []).Select(static p => p.x);
}
