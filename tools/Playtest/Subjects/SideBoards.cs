using Tarnmere.Game.Activities.BranchLine;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Home;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Plays the ball and the garden: spends every charge, merges every pair, collects the rewards and takes both parts of their packs.</summary>
sealed class SideBoards(Bot bot) : ISubject
{
    static readonly BranchLineTheme[] Themes = [BranchLineTheme.Ball, BranchLineTheme.Garden];

    public bool PlayAtHome() =>
        HasCharges(BranchLineTheme.Ball) && bot.Hand.Tap(HomeWnd.Current!.Node.GetBelow<CinderellaIcon>(), "the ball")
        || HasCharges(BranchLineTheme.Garden) && bot.Hand.Tap(HomeWnd.Current!.Node.GetBelow<AliceIcon>(), "the garden");

    public bool PlayWindow(BaseWindow window)
    {
        foreach (var theme in Themes)
            if (window.Type == theme.GetAllWindow && theme.Data is { IsCompleted: true }) bot.Report.Finished.Add(theme.Activity.ToString());
        return window switch
        {
            BranchLineOpenWnd poster => bot.Hand.Tap(poster.mPlayBtn) || bot.Wait(),
            BranchLineGiftWnd => bot.Hand.Tap(window.Part("mPackBtn") ?? window.Part("mFreeBtn")) || bot.Wait(),
            BranchLineMainWnd { IsPlayable: true } main => Tidy(main.mBoard) || Conjure(main) || bot.Hand.Tap(main.Part("mCloseBtn")) || bot.Wait(),
            BranchLineMainWnd => bot.Wait(),
            _ => false,
        };
    }

    public IEnumerable<string> LastingFacts()
    {
        foreach (var theme in Themes)
        {
            if (theme.Data is not { State: ActivityState.Open or ActivityState.OpenTimeEnd } data) continue;
            var items = (data.mMergeDatas ?? []).Select(static item => $"{item.GetSlotPos()} {item.ID}");
            yield return $"{theme.Activity} level {data.mHighestLevel}, charges {data.mMagicTimes}, items {string.Join(' ', items.Order())}";
        }
    }

    static bool HasCharges(BranchLineTheme theme) => theme.Data is { State: ActivityState.Open, mMagicTimes: > 0 };

    bool Tidy(BranchLineBoardBase board)
    {
        if (board.mMergeItems.Find(static item => item is BranchLineItem { IsReward: true, IsLocking: false }) is { } reward)
            return bot.TapItem(reward, "to collect it");
        return board.TryGetTip() is var (a, b) && bot.DragItem(b, a.Node, "to merge it");
    }

    bool Conjure(BranchLineMainWnd main) =>
        HasCharges(Array.Find(Themes, theme => theme.MainWindow == main.Type)!) && (bot.Hand.Tap(main.mMagicBtn) || bot.Wait());
}
