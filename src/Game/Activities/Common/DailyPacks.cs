using Tarnmere.Game.Data;

namespace Tarnmere.Game.Activities.Common;

/// <summary>An activity sells packs of its currency for videos and for gems, five of each a day. The price doubles with each purchase of a day.</summary>
public static class DailyPacks
{
    const int PacksADay = 5, FirstPrice = 10;

    /// <summary>Resets the counters unless they are today's.</summary>
    public static void Renew(IDailyPacks packs)
    {
        if (!Days.IsToday(packs.CountedOn)) (packs.BoughtPacks, packs.WatchedPacks, packs.CountedOn) = (0, 0, Time.Today);
    }

    public static bool CanWatch(IDailyPacks packs) => packs.WatchedPacks < PacksADay;

    public static bool CanBuy(IDailyPacks packs) => packs.BoughtPacks < PacksADay;

    /// <summary>The gems for the next pack.</summary>
    public static int PriceOf(IDailyPacks packs) => FirstPrice << packs.BoughtPacks;

    /// <summary>Takes the gems for a pack, which the caller then grants and saves. False when today's are sold out, or when the gems are short.</summary>
    public static bool TryPay(IDailyPacks packs)
    {
        if (!CanBuy(packs) || !PlayerDataManager.Inst.TryCostGem(PriceOf(packs))) return false;
        packs.BoughtPacks++;
        return true;
    }
}
