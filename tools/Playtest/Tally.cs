namespace Tarnmere.Playtest;

/// <summary>Sums up a playthrough frame by frame, and enters levels and aquariums into its report.</summary>
sealed class Tally(Report report, TextWriter output)
{
    readonly HashSet<int> _completeAquariums = [];
    int _energy, _gold;
    (int Level, int Exp) _experience;

    public double SecondsPlayed { get; private set; }
    public int EnergySpent { get; private set; }
    public int GoldEarned { get; private set; }

    /// <summary>The last day on which the player gained experience.</summary>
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
        (_energy, _gold) = (energy, gold);
        var experience = (Level, Player.GetPlayerMoneyCount(AttrType.exp));
        if (experience == _experience) return;
        (_experience, DayOfProgress) = (experience, report.Day);
        while (report.Level < Level) NoteLevel(++report.Level);
    }

    public void NoteAquariums()
    {
        foreach (var id in CompleteAquariums().Where(_completeAquariums.Add))
        {
            report.Aquariums.Add(new Report.AquariumCompleted(id, report.Day));
            output.WriteLine($"day {report.Day,3}  aquarium {id} complete");
        }
    }

    static IEnumerable<int> CompleteAquariums() =>
        Player.mAquariumData.unlockedAquariumDic.Values.Where(static a => a.HadReward).Select(static a => a.m_nAquariumId);

    void NoteLevel(int level)
    {
        report.Levels.Add(new Report.LevelReached(level, report.Day, Math.Round(SecondsPlayed / 60, 1), EnergySpent, GoldEarned));
        output.WriteLine($"day {report.Day,3}  level {level,2}  {SecondsPlayed / 60,5:0} minutes  {EnergySpent,6} energy  {GoldEarned,6} gold");
    }
}
