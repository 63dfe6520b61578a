using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Home.FishShop;
using Tarnmere.Game.Home.Story;

namespace Tarnmere.Playtest;

/// <summary>What the bot spends its gold on next: a stage of an aquarium's story, or a fish or decoration for it.</summary>
sealed record Purchase(int Aquarium, StoryItemTableData? Stage, FishDataTableData? Goods)
{
    /// <summary>A third of the gold goes into the stories. Null while the bot saves up, and when all is bought.</summary>
    public static Purchase? Next()
    {
        var tanks = Player.mAquariumData.unlockedAquariumDic.Values.OrderBy(static tank => tank.m_nAquariumId).ToList();
        var onSale = OnSale().ToList();
        var unfinished = tanks.Find(static tank => !tank.IsComplete);
        var isStoryDue = unfinished == null || 2 * tanks.Sum(SpentOnStory) <= tanks.Sum(tank => onSale.Sum(row => row.Coin * CountIn(tank, row.ID)));
        if (isStoryDue && Player.GetHighestTaskRound() >= Game.Home.StoryIcon.FirstRound && tanks.Find(static tank => NextStage(tank) != null) is { } told)
            return NextStage(told) is { } stage && stage.Gold <= Gold ? new Purchase(told.m_nAquariumId, stage, null) : null;
        return unfinished != null && ChooseGoods(unfinished, onSale) is { } goods ? new Purchase(unfinished.m_nAquariumId, null, goods) : null;
    }

    /// <summary>The next purchase if it is for the aquarium that is shown.</summary>
    public static Purchase? NextHere() => Next() is { } next && next.Aquarium == Player.GetCurAquariumId() ? next : null;

    static IEnumerable<StoryItemTableData> StagesOf(AquariumData tank) => new AquariumStory(tank.m_nAquariumId).Stages;

    static StoryItemTableData? NextStage(AquariumData tank) => StagesOf(tank).FirstOrDefault(stage => !tank.GetStoryCompleted(stage.Index));

    static int SpentOnStory(AquariumData tank) => StagesOf(tank).Where(stage => tank.GetStoryCompleted(stage.Index)).Sum(static stage => stage.Gold);

    static int CountIn(AquariumData tank, int id) => tank.m_pFishDic.GetValueOrDefault(id) + tank.m_pDecDic.Values.Count(placed => placed.m_nId == id);

    /// <summary>What is in stock; else, once half of the highest price has been saved, the dearest of what the aquarium has least of.</summary>
    static FishDataTableData? ChooseGoods(AquariumData tank, List<FishDataTableData> onSale)
    {
        if (Player.GetInventoryDic().FirstOrDefault(static entry => entry.Value > 0).Key is > 0 and var stored) return Tables.GetFishData(stored);
        var unlocked = onSale.FindAll(static row => row.Lv <= Level);
        if (unlocked.Exists(static row => row.Coin > 2 * Gold)) return null;
        return unlocked.Where(static row => row.Coin <= Gold).MinBy(row => (CountIn(tank, row.ID), -row.Coin));
    }

    static IEnumerable<FishDataTableData> OnSale() =>
        from shelf in (ShopShelf[])[new(isFish: true), new(isFish: false)]
        from place in Enumerable.Range(0, shelf.Rows * 3)
        select Tables.GetFishData(shelf.IdAt(place / 3, place % 3)) into row
        where row != null
        select row;
}
