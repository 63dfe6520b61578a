using Tarnmere.Game.App;
using Tarnmere.Game.Board;
using Tarnmere.Game.Data.Format;
using Tarnmere.Game.Guide;

namespace Tarnmere.Playtest.Checks;

/// <summary>Reports a dead end when the game reaches no new state for a minute. Going round in circles counts as standing still.</summary>
sealed class Watchdog(Report report)
{
    const double Patience = 60, Interval = 3, LongestVisit = 4 * 3600;

    readonly HashSet<int> _seen = [];
    double _seconds, _nextLook, _lastNews;

    /// <summary>Since the last new state.</summary>
    public double SecondsStalled => _seconds - _lastNews;

    /// <summary>The coming seconds do not count.</summary>
    public void Excuse(double seconds) => _lastNews += seconds;

    public void Update()
    {
        _seconds += Time.RealDelta;
        if (_seconds < _nextLook) return;
        _nextLook = _seconds + Interval;
        // Writing out the sections is slow, and most moves change the board or a counter.
        if (_seen.Add(Fingerprint()) || _seen.Add(FingerprintWithSections())) _lastNews = Math.Max(_lastNews, _seconds);
        if (SecondsStalled > Patience) report.DeadEnds.Add($"Nothing has changed for a minute: {Situation()}.");
        else if (_seconds > LongestVisit) report.DeadEnds.Add($"The visit does not end: {Situation()}.");
    }

    public static string Situation() => $"scene {Shell.inst.CurScene}, window {UI.CurWnd?.Type.ToString() ?? "none"}, freeze {UI.MFreezeTag}, "
        + $"home lock {Shell.inst.LockHomeUI}, flights {UI.InTplAnimRunning}, pop-ups waiting {UI.HasWaiting}, tutorial {Player.ForceGuideStep}, "
        + $"guide {GuideManager.Inst.mCurOnceGuide}, hint {GuideManager.Inst.mCurWeakGuide}, mask {GuideMask.Loaded?.Node.Active == true}";

    /// <summary>Leaves out what changes by itself, such as energy and timers.</summary>
    static int Fingerprint()
    {
        var hash = new HashCode();
        hash.Add((Shell.inst.CurScene, UI.CurWnd?.Type, Gold, Gems, Level, Player.GetPlayerMoneyCount(AttrType.exp)));
        hash.Add((Player.ForceGuideStep, Player.mPlayerData.mOnceGuideFlag, Player.GetMergeCards().Count, Player.GetMergeBagDatas().Count));
        foreach (var item in MapManager.Inst?.mMergeItems ?? []) hash.Add(item.MData?.ID);
        return hash.ToHashCode();
    }

    static int FingerprintWithSections()
    {
        var hash = new HashCode();
        hash.Add(Fingerprint());
        foreach (var section in (object[])[Player.mActivityGroupData, Player.mBingoData, Player.mAquariumData, Player.mMergeBookData])
            hash.AddBytes(SaveFormat.Write(section));
        return hash.ToHashCode();
    }
}
