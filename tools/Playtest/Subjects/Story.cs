using Tarnmere.Game.Home;
using Tarnmere.Game.Home.Story;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Buys the stages of the shown aquarium's story.</summary>
sealed class Story(Bot bot) : ISubject
{
    public bool PlayAtHome() => Purchase.NextHere()?.Stage != null && (bot.Hand.Tap(HomeWnd.Current!.mStoryIcon.mStoryBtn) || bot.Wait());

    public bool PlayWindow(BaseWindow window)
    {
        if (window is not StoryWnd story) return false;
        if (!story.canClick) return bot.Wait();
        return Purchase.NextHere()?.Stage is { } stage
            && (bot.Hand.Tap(story.Offers.FirstOrDefault(offer => offer.mSelfData == stage)?.mBuyBtn, $"the story's stage {stage.ID}") || bot.Wait());
    }
}
