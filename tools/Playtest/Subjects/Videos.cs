using Tarnmere.Game.Core.Services.Videos;

namespace Tarnmere.Playtest.Subjects;

/// <summary>Sits through a video or closes it. Only the monkey starts one on purpose.</summary>
sealed class Videos(Bot bot) : ISubject
{
    public bool PlayOverlay()
    {
        // Game time stands still from the press until the video's end.
        if (Time.Scale > 0) return false;
        if (Host.Current.Root.GetBelow<VideoPanel>() is not { } panel) return bot.Wait();
        if (bot.Kind == PlayerKind.Monkey && bot.Random.Range(0, 3) > 0) bot.Hand.WaitUntil(() => !panel.Exists, atMost: 10);
        return panel.Exists && panel.All<Button>().Exists(button => bot.Hand.Tap(button)) || bot.Wait();
    }
}
