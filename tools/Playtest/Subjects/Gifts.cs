using Tarnmere.Game.Home;
using Tarnmere.Game.Shop.Gems;
using Tarnmere.Game.Shop.Packs;
using Tarnmere.Game.Shop.SignIn;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Takes what is free: the sign-in, every gift pack and the gem shop's offer of the day.</summary>
sealed class Gifts(Bot bot) : ISubject
{
    /// <summary>Its place among the offers of the day.</summary>
    public const int FreeOffer = 2;

    readonly HashSet<int> _openedPacks = [];

    public bool PlayAtHome()
    {
        if (Player.GemShopHasFreeRedPoint() && bot.Hand.Tap(UI.mTopUI!.mGemTopLine.mPlusBtn)) return true;
        foreach (var icon in HomeWnd.Current!.All<GiftPackIcon>())
        {
            if (!Player.GetOpenGiftPackData((int)icon.mType, out var id, out _) || _openedPacks.Contains(id)) continue;
            if (bot.Hand.Tap(icon.mBtn)) _openedPacks.Add(id);
            return true;
        }
        return false;
    }

    public bool PlayWindow(BaseWindow window) => window switch
    {
        GiftPackWndBase => bot.Hand.Tap(window.Part("mPackBtn")) && bot.Hand.WaitUntil(() => !window.Exists, atMost: 2),
        DailyGiftWnd => bot.Hand.Tap(window.Part("mGetBtn")) || bot.Wait(),
        GemShopWnd => Player.GemShopHasFreeRedPoint() && bot.Hand.Tap(window.All<GemShopDailyItem>()[FreeOffer].Part("mBuyBtn")),
        _ => false,
    };
}
