using System.Text.Json;

namespace Tarnmere.Playtest;

/// <summary>What a playthrough has reached and found. Its public properties are the JSON file.</summary>
sealed class Report
{
    static readonly JsonSerializerOptions JsonStyle = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase, WriteIndented = true };

    public int Level { get; set; }

    /// <summary>The first day is 1.</summary>
    public int Day { get; set; }

    public List<LevelReached> Levels { get; } = [];
    public List<AquariumCompleted> Aquariums { get; } = [];

    /// <summary>Every run of an activity that was finished or ran out, in that order.</summary>
    public List<ActivityRun> Activities { get; } = [];

    public List<VisitFinished> Visits { get; } = [];
    public List<SideBoardEnergy> SideBoards { get; } = [];

    /// <summary>The activities that were played to their last prize.</summary>
    public SortedSet<string> Finished { get; } = [];

    public SortedSet<string> WindowsSeen { get; } = [];

    /// <summary>Logged errors, wrong counters, and differences after a restart.</summary>
    public List<string> Errors { get; } = [];

    public List<string> DeadEnds { get; } = [];

    internal bool HasFailed => Errors.Count + DeadEnds.Count > 0;

    public string ToJson() => JsonSerializer.Serialize(this, JsonStyle);

    /// <summary>Minutes played, energy spent and gold earned count from the start of the playthrough.</summary>
    /// <param name="BoardFull">Percent of the open cells that were taken, on average over the level before.</param>
    /// <param name="VisitsWithEnergyLeft">Visits of the level before that ended with energy to spare.</param>
    public sealed record LevelReached(int Level, int Day, double Minutes, int EnergySpent, int Gold, int BoardFull, int VisitsWithEnergyLeft);

    /// <param name="Level">The player's, at its start.</param>
    /// <param name="Days">The day of the run on which it was finished; null, like the hours, when it was not.</param>
    public sealed record ActivityRun(string Name, int Level, int Reached, int Goal, int? Days, int? Hours);

    /// <summary>What was left at the end of a visit. Experience and gems earned count from the start of the playthrough.</summary>
    /// <param name="HasCard">Whether a bingo card was running, so that no customers came.</param>
    public sealed record VisitFinished(
        int Day, int Level, int Energy, int Customers, bool HasCard, int Experience, int BingoExperience, int Gems, int GemsEarned);

    /// <param name="Day">The first day of the ball or garden that gave the energy.</param>
    public sealed record SideBoardEnergy(string Name, int Day, int Energy);

    public sealed record AquariumCompleted(int Id, int Day);
}
