using Tarnmere.Engine.Storage;
using Tarnmere.Game.Activities.Pass;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Playtest.Kills;

/// <summary>One start of the game in which the bot lets everything come to rest after each action. The same save, seed and time play the same frames.</summary>
/// <remarks>The date and time stand still, so that only actions change what the player owns.</remarks>
sealed class Life(PlayerKind player, int seed, DateTime time)
{
    const int MostFrames = 40_000, FramesBetweenLooks = 10;

    /// <summary>Seconds without a change that count as rest, and the longest wait for them.</summary>
    const double Calm = 1.5, LongestUnrest = 60;

    /// <summary>Windows that only present a reward. The action is not over until they are gone, so what they pay late must survive a kill.</summary>
    static readonly WindowType[] Presentations =
    [
        WindowType.LogoWnd, WindowType.LevelUpWnd, WindowType.TaskFinishWnd, WindowType.FavorableCommentWnd, WindowType.GetPropWnd,
        WindowType.NormalRewardWnd, WindowType.FishBowlRewardWnd, WindowType.ActivityGetFishWnd, WindowType.NewFishWnd, WindowType.NewFishBowlWnd,
        WindowType.MergePassLevelUpWnd, WindowType.MergePassGetAllRewardWnd, WindowType.MonopolyGetAllRewardWnd, WindowType.CinderellaGetAllWnd,
        WindowType.AliceGetAllWnd, WindowType.MinerGameSettleWnd, WindowType.MinerGameNewDigger, WindowType.KitchenOrderFinishWnd,
        WindowType.KitchenOrderFinalRewardWnd,
    ];

    Session _session = null!;
    bool _wasPressed, _isSettling;

    public int MostActions { get; init; } = int.MaxValue;

    /// <summary>The states between two actions so far; the first is the one after the start.</summary>
    public List<Rest> Rests { get; } = [];

    /// <summary>The holdings as they were read, if an activity still owed its last rewards; home may hand those out before the first rest.</summary>
    public Holdings? BeforeHandOut { get; private set; }

    /// <summary>The game's date and time at the end. It is later than the given one only if the save is.</summary>
    public DateTime EndTime { get; private set; }

    /// <summary>The frames in which an action took effect: a release or a back key.</summary>
    public List<int> ActionFrames { get; } = [];

    /// <summary>Logged errors, and a start that fails.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Called after every frame from the first rest on. It may throw <see cref="VisitEndedException"/>.</summary>
    public Action<Session>? AfterFrame { get; init; }

    /// <summary>Called when a rest has been added. It may throw <see cref="VisitEndedException"/>.</summary>
    public Action<Session>? Rested { get; init; }

    public void Play(IDisk disk)
    {
        var now = new DateTimeOffset(time, TimeSpan.Zero);
        var clock = new ManualClock(now);
        var playthrough = new Playthrough(new Options { Player = player, Seed = seed, Start = time }, disk, TextWriter.Null) { IsUndisturbed = true };
        using var session = _session = new Session(disk, clock, (ulong)seed, OnLogged);
        var visit = new Visit(session, playthrough);
        try
        {
            session.AfterFrame = () => clock.SetNow(now);
            visit.Boot();
            if (Player.mActivityGroupData.ActivityGroupDic!.Values.Any(OwesLastRewards)) BeforeHandOut = Holdings.Take();
            session.AfterFrame = () =>
            {
                clock.SetNow(now);
                Watch(playthrough.Journal);
            };
            Settle("start");
            visit.Play();
        }
        catch (VisitEndedException) { }
        EndTime = Time.Now;
        Errors.AddRange(playthrough.Report.DeadEnds);
    }

    void OnLogged(LogLevel level, string text)
    {
        lock (Errors)
            if (level == LogLevel.Error) Errors.Add(text);
    }

    void Watch(Journal journal)
    {
        if (Rests.Count > 0) AfterFrame?.Invoke(_session);
        var hasActed = _wasPressed && !_session.Backend.IsPressed || Keys.BackWentDown;
        _wasPressed = _session.Backend.IsPressed;
        if (_isSettling || _wasPressed) return;
        if (hasActed)
        {
            ActionFrames.Add(Time.Frame);
            Settle(journal.Lines.Select(static line => line.Split(' ', 3)[2]).Last(static entry => !entry.StartsWith('(')));
        }
        else if (Time.Frame % FramesBetweenLooks == 0) ResumeActionIfStillUnderWay();
        if (Rests.Count > MostActions || Time.Frame > MostFrames) throw new VisitEndedException();
    }

    /// <summary>A change while the bot only waits belongs to its last action: the state before it was no rest.</summary>
    void ResumeActionIfStillUnderWay()
    {
        if (Rests is not [_, .., var last] || last.Frame < ActionFrames[^1] || Holdings.Take().AreSameAs(last.Holdings)) return;
        if (!last.IsInVideo) Rests.Remove(last);
        Settle(last.Action);
    }

    void Settle(string action)
    {
        _isSettling = true;
        var holdings = Holdings.Take();
        var begin = Time.RealSinceStart;
        for (var isCalm = false; !isCalm && Time.RealSinceStart < begin + LongestUnrest;)
        {
            isCalm = true;
            for (var end = Time.RealSinceStart + Calm; Time.RealSinceStart < end; isCalm &= !IsBusy) _session.RunFrame();
            var before = holdings;
            holdings = Holdings.Take();
            isCalm &= holdings.AreSameAs(before);
        }
        _isSettling = false;
        AddRest(action, holdings);
    }

    void AddRest(string action, Holdings holdings)
    {
        var isInVideo = Time.Scale == 0;
        if (!isInVideo && Presentations.Any(UI.IsWndOpen)) return;
        Rests.Add(new Rest(Time.Frame, action, PlaceNow(), isInVideo, holdings));
        Rested?.Invoke(_session);
    }

    /// <summary>"home", "board", or the folder of the activity whose window is on top.</summary>
    static string PlaceNow() =>
        PopUp?.GetType().Namespace?.Split('.') is [_, _, nameof(Game.Activities), var activity, ..] ? activity : IsAtHome ? "home" : "board";

    /// <summary>A pass whose window has shown the top level is still open in the save; home ends it.</summary>
    static bool OwesLastRewards(BaseActivityData activity) =>
        activity.State == ActivityState.OpenTimeEnd
        || activity is MergePassActivityData { State: ActivityState.Open, IsMaxLevel: true } pass && pass.LastShowLevel == pass.MaxLevel;

    static bool IsBusy => UI.InTplAnimRunning || UI.IsLoadingShown || UI.IsLoadingWnd || UI.AnimProcessing && PopUp == null;
}
