using Tarnmere.Game.Home;
using Tarnmere.Game.Home.Gallery;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Changes to the aquarium that the next purchase is for.</summary>
sealed class AquariumList(Bot bot) : ISubject
{
    static int? Wanted => Purchase.Next()?.Aquarium is { } id && id != Player.GetCurAquariumId() ? id : null;

    public bool PlayAtHome() => Wanted != null && (bot.Hand.Tap(HomeWnd.Current!.mFishTankBtn) || bot.Wait());

    public bool PlayWindow(BaseWindow window) => window is FishBowlWnd list && Wanted is { } id
        && (bot.Hand.Tap(list.All<FishBowlItem>().Find(card => card.mID == id)?.mBowlBtn, $"the aquarium {id}") || bot.Hand.Browse(list));
}
