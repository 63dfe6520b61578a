namespace Tarnmere.Game.Progress.Flights;

/// <summary>
/// Where rewards fly that have no counter in the top bar. The owner of such a place registers it:
/// <c>Own(FlightTargets.Add(FlightGoal.Items, mMergeBtn.Node, _ => ShakeMergeBtn()))</c>. A flight without a target ends at once.
/// </summary>
public static class FlightTargets
{
    static readonly Holder<List<Target>> All = new(static () => []);

    /// <summary>Registers a target until the result is disposed of. Of several for one goal the newest counts.</summary>
    /// <param name="landed">Called for each icon that arrives.</param>
    /// <param name="prepare">Brings a place into view that is not always shown.</param>
    public static IDisposable Add(FlightGoal goal, Node place, Action<Landing>? landed = null, Action? prepare = null)
    {
        var target = new Target(goal, place, landed, prepare);
        All.Value.Add(target);
        return target;
    }

    /// <summary>For a window that covers the target: icons fly to <paramref name="place"/>, and the covered target is still notified of each arrival.</summary>
    public static IDisposable Divert(FlightGoal goal, Node place)
    {
        var covered = Find(goal);
        return Add(goal, place, landing =>
        {
            if (covered is { Place.Exists: true }) covered.Landed?.Invoke(landing);
        });
    }

    /// <summary>Null when nobody has registered the goal.</summary>
    public static Node? PlaceOf(FlightGoal goal) => Find(goal)?.Place;

    /// <summary>The same, after the owner has brought the place into view.</summary>
    public static Node? PreparePlaceOf(FlightGoal goal)
    {
        var target = Find(goal);
        target?.Prepare?.Invoke();
        return target?.Place;
    }

    /// <summary>Null also while the place is inactive.</summary>
    public static Node? ShownPlaceOf(FlightGoal goal) => PlaceOf(goal) is { InScene: true } place ? place : null;

    /// <summary>Notifies the target of an arrival. False when it has gone meanwhile.</summary>
    public static bool Land(FlightGoal goal, Landing landing)
    {
        if (Find(goal) is not { } target) return false;
        // Caught here, or the icon would never be recycled and would block scene changes for good.
        try { target.Landed?.Invoke(landing); }
        catch (Exception failure) { Log.Failure(target.Place.Path, failure); }
        return true;
    }

    static Target? Find(FlightGoal goal) => All.Value.FindLast(target => target.Goal == goal && target.Place.Exists);

    sealed class Target(FlightGoal goal, Node place, Action<Landing>? landed, Action? prepare) : IDisposable
    {
        public FlightGoal Goal => goal;
        public Node Place => place;
        public Action<Landing>? Landed => landed;
        public Action? Prepare => prepare;

        public void Dispose() => All.Value.Remove(this);
    }
}
