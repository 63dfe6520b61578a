using Tarnmere.Game.Activities.Pass;
using Tarnmere.Game.Home;
using Tarnmere.Game.Orders;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Plays the merge pass: puts up the collector's shelf at once, claims every reward, and buys no level.</summary>
sealed class FossilHunt(Bot bot) : ISubject
{
    static MergePassActivityData? Pass => MergePassActivityData.Current;

    bool HasSomethingToDo => Pass is { } pass && pass.IsOpening() && !Ignores(pass)
        && (!pass.IsVip || NextClaim(pass) != null || pass.LastShowLevel < pass.CurLevel);

    public bool PlayAtHome() => HasSomethingToDo && bot.Hand.Tap(HomeWnd.Current!.Node.GetBelow<MergePassIcon>()?.Part("mButton"));

    public bool PlayOnBoard() => HasSomethingToDo && bot.Hand.Tap(CustomerHandler.Inst.Node.GetBelow<MergePassUIHandler>()?.Part("mBtn"));

    public bool PlayWindow(BaseWindow window) => window switch
    {
        MergePassOpenWnd poster => bot.Hand.Tap(poster.mOKBtn) || bot.Wait(),
        MergePassPremiumWnd offer => Pass is { IsVip: false } pass && !Ignores(pass) && (bot.Hand.Tap(offer.mPremiumBtn) || bot.Wait()),
        MergePassLastChanceWnd lastChance => bot.Hand.Tap(lastChance.mPremiumBtn) || bot.Wait(),
        MergePassWnd list => PlayList(list, Pass!),
        _ => false,
    };

    public IEnumerable<string> LastingFacts()
    {
        // A settled pass may be replaced by the time of the next start, and a running one may end.
        if (Pass is not { IsSettled: false, CurLevel: > 0 } pass) yield break;
        var claims = pass.allStages.Sum(static stage => (stage.RewardsFreeReceived ? 1 : 0) + (stage.RewardsPayReceived ? 1 : 0));
        yield return $"hunt: level {pass.CurLevel}, {pass.Exp} points, {claims} claims, shelf {pass.IsVip}";
    }

    static MergePassActivityStageData? NextClaim(MergePassActivityData pass) =>
        pass.allStages.Find(static stage => stage.CanReceiveNormalReward() || stage.CanReceiveSpecialReward());

    /// <summary>The monkey leaves some hunts alone, so that their time runs out without the shelf.</summary>
    bool Ignores(MergePassActivityData pass) => bot.Kind == PlayerKind.Monkey && pass.StartTime.Day % 2 == 0 && !pass.IsVip;

    bool PlayList(MergePassWnd window, MergePassActivityData pass)
    {
        if (!window.canClose) return bot.Wait();
        if (Ignores(pass)) return false;
        if (!pass.IsVip) return bot.Hand.Tap(window.Part("mPremiumBtn"));
        var list = window.Part("mItemScroll")!.Get<RecyclingList>()!;
        if (NextClaim(pass) is { } stage)
        {
            var side = stage.CanReceiveNormalReward() ? window.RowOf(stage.Level)?.mNormal : window.RowOf(stage.Level)?.mSpecial;
            return side != null && TapMark(side) || bot.Hand.Scroll(list.Scroll, list.OffsetOf(stage.Index, 0.5f) < list.Scroll.Offset.Y ? 2 : -2);
        }
        if (!pass.IsMaxLevel) return false;
        if (!pass.LastOneReceived) return bot.Hand.Tap(window.All<MergePassLastOneItem>()[0].mRewards.mButton) || bot.Hand.Scroll(list.Scroll, -3);
        bot.Report.Finished.Add(nameof(FossilHunt));
        return false;
    }

    /// <summary>Beside the tiles, where the mark is: a tap on an item would open its description.</summary>
    bool TapMark(PassRewardGroup side)
    {
        var place = side.Node.WorldPosition + side.Node.Size * new Vector2(0.43f, -0.3f);
        if (bot.Hand.TopAt(place) != side.Node) return false;
        bot.Hand.TapAt(place, "a find of the hunt");
        return true;
    }
}
