using Tarnmere.Game.Activities.Bingo;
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
    /// <summary>The most bingo lines that one delivery completes. Their animations play one after the other.</summary>
    const int BingoRows = 4;

    /// <summary>Seconds for which a new level keeps clicks frozen while nothing leads up to its window.</summary>
    const float LongestQuietFreeze = 3;

    /// <summary>The opening windows of activities, in the order in which they are shown.</summary>
    static readonly (ActivityType Activity, WindowType Window, object? Parameter)[] Introductions =
    [
        (ActivityType.PassAct, WindowType.MergePassOpenWnd, null),
        (ActivityType.CinderellaBall, WindowType.CinderellaOpenWnd, null),
        (ActivityType.Alice, WindowType.AliceOpenWnd, null),
        (ActivityType.MergeMiners, WindowType.MinerOpenWnd, true),
    ];

    TaskHandle? LevelUpCoro, _freezing;

    static UIManager UI => UIManager.Inst;
    static PlayerDataManager Player => PlayerDataManager.Inst;
    static bool IsInMerge => Shell.inst.CurScene == SceneType.Merge;

    /// <summary>Cancels the newest pending level-up window, which would cover the bingo card's grand prize.</summary>
    public void StopLevelUpWnd()
    {
        LevelUpCoro?.Stop();
        LevelUpCoro = null;
    }

    void ListenForLevels()
    {
        Own(Player.LevelReached.Listen(_ =>
        {
            _freezing?.Stop();
            _freezing = StartTask(FreezeUntilLevelUpWnd());
            StartTask(CountExperienceOfWaitingFish());
        }));
        Own(UI.WindowMissing.Listen(window =>
        {
            if (window == WindowType.LevelUpWnd) PassOver();
        }));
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

    /// <summary>Keeps the player on the board, or at home, until the new level is celebrated.</summary>
    IEnumerator<Wait> FreezeUntilLevelUpWnd()
    {
        // Over the home window (story, activities) the level-up window comes only after the player has closed what is open.
        if (!IsInMerge && UI.CurWnd is { Type: not WindowType.HomeWnd }) yield break;
        using var freeze = UI.Freeze(FreezeLayer.Middle, this);
        // Experience that is only shown later must not keep the player from going on.
        for (var quiet = 0f; quiet < LongestQuietFreeze && !UI.IsWndOpen(WindowType.LevelUpWnd); quiet += Time.Delta)
        {
            yield return Wait.NextFrame;
            if (isInDataAnim || UI.InTplAnimRunning || UI.IsProcessing || UI.MFreezeTag == FreezeLayer.All) quiet = 0;
        }
    }

    /// <summary>Without a window the level counts as celebrated: the game goes on, and the locks of the board open.</summary>
    void PassOver()
    {
        _freezing?.Stop();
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
            yield return Wait.Until(static () => UI.GetWindow(WindowType.BingoWnd) is not BingoWnd { BingoLineAnim: true });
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
