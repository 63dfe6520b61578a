using Tarnmere.Game.Activities.BoardGame;
using Tarnmere.Game.Activities.BoardGame.MiniGames;
using Tarnmere.Game.Activities.Miner;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    const float MinerMoneyRate = 0.07f;

    /// <summary>Opens a small game of the board game.</summary>
    /// <param name="begin">Called when the player begins.</param>
    /// <param name="finish">Called with the score when the player takes the result; at once with 0 when there is no such game.</param>
    /// <param name="scored">Called with each part of that score at the moment it is won.</param>
    public static void MonoPolyMiniGame(MonoPolyGameType game, Action? begin, Action<int>? finish, Action<int>? scored = null)
    {
        var window = game switch
        {
            MonoPolyGameType.CutFruits => WindowType.ShootBubbleWnd,
            MonoPolyGameType.FlipBoard => WindowType.TreasureHourseWnd,
            _ => default(WindowType?),
        };
        if (window == null)
        {
            finish?.Invoke(0);
            return;
        }
        Action<MiniGameState, int> report = (state, score) =>
        {
            if (state == MiniGameState.Started) begin?.Invoke();
            else if (state == MiniGameState.Scored) scored?.Invoke(score);
            else finish?.Invoke(score);
        };
        UIManager.Inst.TryOpenWnd(window.Value, UIManager.Inst.TopLayer, report);
    }

    /// <summary>Whether a merge shakes ore loose while the mine is open, and how much.</summary>
    public static bool TryToGenerateMinerMoney(out int amount)
    {
        amount = 0;
        if (!PlayerDataManager.Inst.TryGetActivityData<MinerGameActivityData>(ActivityType.MergeMiners, out var mine) || !mine.IsOpening()) return false;
        amount = 10 + 5 * (mine.CurLevel / 5);
        return GetRangeRes(MinerMoneyRate);
    }

    /// <summary>How many diggers of this level are bought before the next level is for sale.</summary>
    public static int GetDiggerTotalCountByDiggerLevel(int level) => 10 * (int)MathF.Floor(MathF.Pow(1.1f, level - 1) * 50 / 10 + 0.5f);

    /// <summary>Ore for one digger of this level.</summary>
    public static int GetDiggerCostByDiggerLevel(int level) => (int)MathF.Floor(MathF.Pow(1.11f, level - 1) * 8 + 0.5f);
}
