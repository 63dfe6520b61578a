namespace Tarnmere.Game.Activities.Common;

/// <summary>The counters behind <see cref="DailyPacks"/>. Each activity saves them under names of its own.</summary>
public interface IDailyPacks
{
    /// <summary>The date of the two counters.</summary>
    DateTime CountedOn { get; set; }
    int BoughtPacks { get; set; }
    int WatchedPacks { get; set; }
}
