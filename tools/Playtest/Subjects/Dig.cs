using Tarnmere.Game.Activities.Miner;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Home;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Spends all ore on diggers, merges them, and drops them until two falls in a row are lost.</summary>
sealed class Dig(Bot bot) : ISubject
{
    const int MostLosses = 2;

    /// <summary>The level of the last drop, and how often it has been tried since the last purchase.</summary>
    (int Level, int Count) _falls;

    static MinerGameActivityData? Data => MinerGameActivityData.Current;
    static bool CanBuy => Data is { State: ActivityState.Open } data && data.GetRedPoint() > 0;

    public bool PlayAtHome() => CanBuy && bot.Hand.Tap(HomeWnd.Current!.Node.GetBelow<MinerGameIcon>(), "the dig");

    public bool PlayWindow(BaseWindow window)
    {
        if (MinerGameWnd.Current?.DoLevelState is GameWndState.BeforeFinalBotRewards or GameWndState.AfterTopFinalRewards)
            bot.Report.Finished.Add(nameof(ActivityType.MergeMiners));
        return window switch
        {
            MinerGameOpenWnd poster => bot.Hand.Tap(poster.mPlayBtn) || bot.Wait(),
            MinerGameWnd { IsPlayable: true } mine => Tidy(mine.mDigBoard) || Buy(mine) || Drop(mine) || bot.Hand.Tap(mine.mCloseBtn) || bot.Wait(),
            MinerGameWnd => bot.Wait(),
            _ => false,
        };
    }

    public IEnumerable<string> LastingFacts()
    {
        if (Data is not { State: ActivityState.Open or ActivityState.OpenTimeEnd } data) yield break;
        var diggers = data.DiggerDatas.Where(static item => !item.mIsLock && item.ID >= MinerGameWnd.DiggerMergeType)
            .Select(static item => $"{item.GetSlotPos()} {item.ID}");
        yield return $"dig level {data.CurLevel}, ore {data.MinerMoney}, diggers {string.Join(' ', diggers.Order())}";
    }

    bool Tidy(DigBoard board)
    {
        if (board.mMergeItems.Find(static item => item.MData is { mIsLock: false, IsCoinProp: true }) is { } coin) return bot.TapItem(coin, "to collect it");
        return board.TryGetTip() is var (a, b) && bot.DragItem(b, a.Node, "to merge it");
    }

    bool Buy(MinerGameWnd mine)
    {
        if (!CanBuy) return false;
        _falls = default;
        var board = mine.mDigBoard;
        if (!board.IsBoardFull()) return bot.Hand.Tap(mine.mGenerateBtn) || bot.Wait();
        var weakest = board.mMergeItems.Cast<MergeDigItem>().MinBy(static item => item.IsDigger ? item.Level : 0)!;
        return bot.DragItem(weakest, mine.Part("mDeleteBtn")!, "into the bin");
    }

    bool Drop(MinerGameWnd mine)
    {
        if (_falls.Level != Data!.CurLevel) _falls = (Data.CurLevel, 0);
        if (_falls.Count >= MostLosses) return false;
        if (!bot.Hand.Tap(mine.mDropBtn, $"drop on level {Data.CurLevel} with a best digger of {mine.mDigBoard.HighestDiggerLevel}")) return bot.Wait();
        _falls.Count++;
        return true;
    }
}
