using Tarnmere.Game.Home;
using Tarnmere.Game.Home.Book;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Collects the gifts on new finds in the book.</summary>
sealed class Book(Bot bot) : ISubject
{
    public bool PlayAtHome() => HomeWnd.Current is { mHandBookRedPoint.InScene: true } home && (bot.Hand.Tap(home.mMergeBookBtn) || bot.Wait());

    public bool PlayWindow(BaseWindow window)
    {
        if (window is not HandBookWnd book || book.mPageButtons.FindAll(static page => page.hasReward) is not [var first, ..] pages) return false;
        if (!pages.Exists(page => page.mIndex == book.CurrentPage)) return bot.Hand.Tap(first.mBtn) || bot.Wait();
        var found = book.All<HandBookItem>().Find(static item => item.mGiftBtn.Node.Active);
        return bot.Hand.Tap(found?.mGiftBtn, $"the book's gift for {found?.mSelfData?.ID}") || bot.Hand.Browse(book);
    }
}
