namespace Tarnmere.Game.Activities.Common;

/// <summary>The counters behind <see cref="DailyPacks"/>. Each activity saves them under names of its own.</summary>
public interface IDailyPacks
{
    /// <summary>When the two counters began.</summary>
    DateTime CountedSince { get; set; }
    int BoughtPacks { get; set; }
    int WatchedPacks { get; set; }
}
