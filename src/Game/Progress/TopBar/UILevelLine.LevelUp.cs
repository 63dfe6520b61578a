using Tarnmere.Game.App;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Home;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Progress.TopBar;

// In the merge scene a new level is celebrated as soon as nothing else is on the screen, and then follows what it brought.
// At home the home window has a queue for that.
public sealed partial class UILevelLine
{
    /// <summary>Rows of the bingo card are shown one after the other; after each one this is asked again.</summary>
    const int BingoRows = 4;

    /// <summary>Seconds for which a new level keeps clicks frozen while nothing leads up to its window.</summary>
    const float LongestQuietFreeze = 3;

    /// <summary>Activities that introduce themselves, in this order.</summary>
    static readonly (ActivityType Activity, WindowType Window, object? Parameter)[] Introductions =
    [
        (ActivityType.PassAct, WindowType.MergePassOpenWnd, null),
        (ActivityType.CinderellaBall, WindowType.CinderellaOpenWnd, null),
        (ActivityType.Alice, WindowType.AliceOpenWnd, null),
        (ActivityType.MergeMiners, WindowType.MinerOpenWnd, true),
    ];

    TaskHandle? LevelUpCoro, _freezeWatch;

    /// <summary>Whether the bingo window shows a full row at the moment, so that the new level waits. The window sets it.</summary>
    public Func<bool> IsBingoRowShown { get; set; } = static () => false;

    static UIManager UI => UIManager.Inst;
    static PlayerDataManager Player => PlayerDataManager.Inst;
    static bool IsInMerge => Shell.inst.CurScene == SceneType.Merge;

    /// <summary>The newest level that waits to be celebrated is not: its window would cover something greater.</summary>
    public void StopLevelUpWnd()
    {
        LevelUpCoro?.Stop();
        LevelUpCoro = null;
    }

    void ListenForLevels()
    {
        Own(Player.LevelReached.Listen(_ =>
        {
            KeepClicksAway();
            StartTask(CountExperienceOfWaitingFish());
        }));
        Own(UI.WindowMissing.Listen(static window =>
        {
            if (window == WindowType.LevelUpWnd) PassOver();
        }));
    }

    /// <summary>Until the window of the new level has come. It lifts this when it shows.</summary>
    void KeepClicksAway()
    {
        UI.FreezeRaycast(FreezeLayer.Middle);
        _freezeWatch?.Stop();
        _freezeWatch = StartTask(LiftFreezeIfNothingComes());
    }

    /// <summary>
    /// The experience of a fish won on the board flies when the fish arrives at home. A new level does not wait for that: until it has been
    /// celebrated its cards and energy are not shown.
    /// </summary>
    static IEnumerator<Wait> CountExperienceOfWaitingFish()
    {
        yield return Wait.NextFrame;
        yield return Wait.Until(static () => !IsInMerge || UI is { CurWnd: null, IsLoadingWnd: false, IsLoadingShown: false });
        if (IsInMerge && Player.TakeExperienceOfWaitingFish() is > 0 and var experience) PlayerDataManager.PublishChange(AttrType.exp, experience);
    }

    /// <summary>Experience that is only shown later must not keep the player from going on.</summary>
    IEnumerator<Wait> LiftFreezeIfNothingComes()
    {
        for (var quiet = 0f; quiet < LongestQuietFreeze; quiet += Time.Delta)
        {
            yield return Wait.NextFrame;
            if (UI.IsWndOpen(WindowType.LevelUpWnd)) yield break;
            if (isInDataAnim || UI.InTplAnimRunning || UI.IsProcessing || UI.MFreezeTag == FreezeLayer.All) quiet = 0;
        }
        UI.FreezeRaycast(FreezeLayer.None);
    }

    /// <summary>Without a window the level counts as celebrated: the game goes on, and the locks of the board open.</summary>
    static void PassOver()
    {
        UI.FreezeRaycast(FreezeLayer.None);
        Player.mHasShowLevelUpLevel = Player.GetPlayerLevel();
        MessageCenter.Inst.PublishMessage(MessageType.LevelUp);
    }

    void OnLevelShown(int level)
    {
        if (IsInMerge) LevelUpCoro = StartTask(DelayShowLevelUpAndRewards(level));
    }

    IEnumerator<Wait> DelayShowLevelUpAndRewards(int level)
    {
        yield return Wait.Until(static () => !UI.IsProcessing);
        for (var row = 0; row < BingoRows && UI.IsWndOpen(WindowType.BingoWnd); row++)
        {
            yield return Wait.Until(() => !IsBingoRowShown());
            yield return Wait.NextFrame;
        }
        if (IsInMerge) yield return Wait.Until(static () => UI.CurWnd == null);
        Open(WindowType.LevelUpWnd, level);
        if (IsInMerge) ShowNews();
    }

    static void ShowNews()
    {
        while (Player.NeedShowUnlockFishID.TryDequeue(out var id)) Open(WindowType.NewFishWnd, new NewFishWndData { id = id });
        if (Player.TryGetNeedShowGiftPackID(out var pack)) Player.OpenGiftPackWnd(pack, auto: true);
        Player.TryOpenEvaluateWnd();
        foreach (var (activity, window, parameter) in Introductions)
            if (Player.TryGetActivityData<BaseActivityData>(activity, out var data) && data.State == ActivityState.PreOpen) Open(window, parameter);
    }

    static void Open(WindowType window, object? parameter) => UI.TryOpenWnd(window, UI.MiddleLayer, parameter);
}
