namespace Tarnmere.Playtest;

/// <summary>Sums up a playthrough frame by frame, and enters levels and aquariums into its report.</summary>
sealed class Tally(Report report, TextWriter output)
{
    /// <summary>A visit that ends with this much energy was ended by something else: timers to wait for, and no room to stock up.</summary>
    public const int SpareEnergy = 30;

    readonly HashSet<int> _completeAquariums = [];
    readonly ActivityLog _activities = new(report, output);
    readonly VisitLog _visits = new(report);
    int _energy, _gold, _visitsWithEnergyLeft;
    (int Taken, int Open) _cells;
    double _nextSample;
    (int Level, int Step) _progress;

    public double SecondsPlayed { get; private set; }
    public int EnergySpent { get; private set; }
    public int GoldEarned { get; private set; }

    /// <summary>The last day on which the player gained experience or, at the highest level, a round of customers.</summary>
    public int DayOfProgress { get; private set; }

    /// <summary>Called once the save has been read. What the first start finds does not count as reached.</summary>
    public void Begin()
    {
        (_energy, _gold) = (Energy, Gold);
        if (report.Level > 0) return;
        report.Level = Level;
        _completeAquariums.UnionWith(CompleteAquariums());
    }

    // Hot: every frame.
    public void Update()
    {
        var (energy, gold) = (Energy, Gold);
        SecondsPlayed += Time.RealDelta;
        EnergySpent += Math.Max(0, _energy - energy);
        GoldEarned += Math.Max(0, gold - _gold);
        _visits.Update(energy - _energy);
        (_energy, _gold) = (energy, gold);
        if (SecondsPlayed >= _nextSample) Sample();
        var progress = (Level, Level < Tables.MaxLevel ? Player.GetPlayerMoneyCount(AttrType.exp) : Player.mMergeCoreData.mCurTaskRound);
        if (progress == _progress) return;
        (_progress, DayOfProgress) = (progress, report.Day);
        _visits.NoteExperience();
        while (report.Level < Level) NoteLevel(++report.Level);
    }

    public void NoteFinishedVisit()
    {
        _visitsWithEnergyLeft += Energy >= SpareEnergy ? 1 : 0;
        _visits.NoteFinishedVisit();
    }

    public void PrintVisits() => _visits.Print(output);

    public void NoteQuit()
    {
        _activities.Update();
        foreach (var id in CompleteAquariums().Where(_completeAquariums.Add))
        {
            report.Aquariums.Add(new Report.AquariumCompleted(id, report.Day));
            output.WriteLine($"day {report.Day,3}  aquarium {id} complete");
        }
    }

    static IEnumerable<int> CompleteAquariums() =>
        Player.mAquariumData.unlockedAquariumDic.Values.Where(static a => a.HadReward).Select(static a => a.m_nAquariumId);

    void Sample()
    {
        _nextSample = SecondsPlayed + 1;
        _activities.Update();
        if (Game.Board.MergeShell.Inst is not { mMergeInited: true }) return;
        var items = BoardPlan.Board.mMergeItems.Count;
        _cells = (_cells.Taken + items, _cells.Open + items + BoardPlan.FreeCells);
    }

    void NoteLevel(int level)
    {
        var full = (int)(100L * _cells.Taken / Math.Max(1, _cells.Open));
        var minutes = Math.Round(SecondsPlayed / 60, 1);
        report.Levels.Add(new Report.LevelReached(level, report.Day, minutes, EnergySpent, GoldEarned, full, _visitsWithEnergyLeft));
        output.WriteLine($"day {report.Day,3}  level {level,2}  {SecondsPlayed / 60,5:0} minutes  {EnergySpent,6} energy  {GoldEarned,6} gold  "
            + $"board {full,3} % full  {_visitsWithEnergyLeft,2} visits left energy");
        (_cells, _visitsWithEnergyLeft) = (default, 0);
    }
}
