using Tarnmere.Game.Activities.Miner;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.Tests.Board;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Tests.Activities.Miner;

/// <summary>The whole game in the mine's window, over the main board, played with the pointer.</summary>
sealed class DigGame : IDisposable
{
    /// <param name="diggers">Their levels, cell by cell from the lower left; 0 for an empty cell.</param>
    public DigGame(int level, params int[] diggers)
    {
        Main = new BoardGame(before: () =>
        {
            var data = MinerGameWnd.BeginSample(level, 1, 0);
            for (var i = 0; i < diggers.Length; i++)
            {
                if (diggers[i] == 0) continue;
                data.DiggerDatas.Add(MergeDataFactory.CreateById(MinerGameWnd.DiggerMergeType + diggers[i] - 1)!);
                data.DiggerDatas[^1].SetSlotPos(i % 5, i / 5);
            }
        });
        Enter();
    }

    public BoardGame Main { get; }
    public static MinerGameActivityData Run => MinerGameActivityData.Current!;
    public static MinerGameWnd Mine => MinerGameWnd.Current!;
    public static DigBoard Diggers => Mine.mDigBoard;

    /// <summary>What scrolls after the diggers.</summary>
    public static Node Scrolled => Mine.Node.GetBelow<MinerEffects>()!.Node;

    public static WindowType? Top => UIManager.Inst.CurWnd?.Type;

    /// <summary>The saved items as "x-y level".</summary>
    public static string[] Saved => [.. Run.DiggerDatas.Select(static d => $"{d.mSlotX}-{d.mSlotY} {d.ID % 100}").Order()];
    public static string[] Shown => [.. Diggers.mMergeItems.Select(static v => $"{v.MData!.mSlotX}-{v.MData.mSlotY} {v.MData.ID % 100}").Order()];

    public int Gold => Main.Count(AttrType.gold);

    public void Enter()
    {
        Until(static () => FindPanel() != null);
        Main.Run(1);
        Main.Click(FindPanel()!.Node.GetBelow<Button>()!.Node);
        UntilPlayable();

        static MinerGameHandler? FindPanel() => MergeShell.Inst!.Node.GetBelow<MinerGameHandler>();
    }

    public void Until(Func<bool> condition) => Main.Game.Until(condition, atMost: 40);

    public void UntilPlayable()
    {
        Until(static () => MinerGameWnd.Current is { IsPlayable: true });
        Main.Run(0.5);
    }

    /// <summary>Replaces the ground by rows that each hold one kind of thing.</summary>
    public static void Lay(params int[] rows) => Mine.mMinerGame.InitLevel([.. rows.Select(static (id, i) => new MinerLevelTableData
    {
        Level = Run.CurLevel, Raw = i + 1, Column = 625 / (TableManager.Inst.mMinerObjTableData![id].Width + 5),
        BlockValue = [new SerializeVector2(id, 1)], Rewards = [new SerializeVector2(311002, 1)],
    })], Scrolled);

    public static int[] Healths() => [.. Mine.mMinerGame.Blocks.Reverse().Select(static b => b.GetMinerComponent<IMinerHealthComponent>()!.HealthValue)];

    public void Drop() => Main.Click(Mine.mDropBtn.Node);

    /// <summary>Waits for a settlement, taps it away and returns its rewards.</summary>
    public SerializeVector2[] Collect()
    {
        Until(static () => Top == WindowType.MinerGameSettleWnd);
        var window = UIManager.Inst.CurWnd!;
        Main.Run(1.8);
        var tiles = new List<ShiningRewardTpl>();
        window.Node.CollectBelow(tiles);
        SerializeVector2[] rewards = [.. tiles.Select(static tile => tile.mData)];
        Main.Click(window.Node.GetBelow<TapToContinue>()!.Node);
        Until(() => !window.Exists);
        return rewards;
    }

    public void Drag((int X, int Y) from, Node to)
    {
        var start = Diggers.GetSlot(from)!.Node.WorldPosition;
        foreach (var place in new[] { start, start + new Vector2(12, 0), to.WorldPosition }) Main.Point(place, true);
        Main.Run(ConstData.SS_Time);
        Main.Release();
        Main.Run(0.9);
    }

    public void EndTime()
    {
        Run.NextStateTime = Time.Now;
        Main.Run(1.1);
    }

    public void Dispose() => Main.Dispose();
}
