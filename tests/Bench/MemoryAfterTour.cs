namespace Tarnmere.Bench;

/// <summary>
/// What a late game holds when it has shown everything. Every way to start the game gives the same process: the runtime's settings are
/// those of build/Runtime.props, the allocator's are made by the backend, and none comes from the environment.
/// </summary>
sealed class MemoryAfterTour() : Figure("resident memory after visiting every scene, aquarium and activity", 400, "MB")
{
    protected override IEnumerable<double> Measure()
    {
        using var tour = new Tour(LateSave.Disk());
        yield return tour.MakeRound();
    }
}
