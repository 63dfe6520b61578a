using Tarnmere.Game.Activities.BranchLine;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Tests.Home;

namespace Tarnmere.Game.Tests.Activities.BranchLine;

/// <summary>The whole game at home, with a side board to open. Cells count row by row from the upper left.</summary>
public abstract class SideBoardGame : HomeGame
{
    protected const int Coin = 311001, Bolt = 313001, Basket = 320010;

    protected BranchLineTheme Theme { get; set; } = BranchLineTheme.Ball;

    protected BranchLineActivityData Data => Theme.Data!;

    protected static BranchLineMainWnd Window => Assert.IsAssignableFrom<BranchLineMainWnd>(UI.CurWnd);

    protected static BranchLineBoardBase Board => Window.mBoard;

    protected static BranchLineTheme ThemeOf(bool isGarden) => isGarden ? BranchLineTheme.Garden : BranchLineTheme.Ball;

    protected static Node Cell(int index) => Board.GetSlot(index % 5, 4 - index / 5)!.Node;

    protected static MergeData? At(int index) => Board.GetSlot(index % 5, 4 - index / 5)!.GetItem()?.MData;

    protected static List<int> HeldAt(int index) => ((MergeBranchLineData)At(index)!).HeldBack;

    protected static Node Part(string name) => All<Component>(UI.CurWnd!.Node).First(part => part.Node.Name == name).Node;

    protected static int Worth(int coin) => TableManager.Inst.GetNormalItemDataByID(coin)!.Obtains![0].y;

    /// <inheritdoc cref="BranchLineMainWnd.BeginSample"/>
    protected void Open(int highestLevel, params int[] cells)
    {
        BranchLineMainWnd.BeginSample(Theme, highestLevel, cells);
        Reopen();
    }

    protected void Reopen()
    {
        ActivityList.Find(Theme.Activity)!.OpenWindow();
        Game.Until(static () => UI.CurWnd is BranchLineMainWnd { IsPlayable: true });
    }

    protected void Drag(int from, int to, double rest = 0.7)
    {
        var (start, end) = (Cell(from).WorldPosition, Cell(to).WorldPosition);
        Point(start, true);
        Point(start + new Vector2(12, 0), true);
        Point(end, true);
        Game.Run(ConstData.SS_Time);
        Point(end, false);
        Game.Run(rest);
    }

    protected void Use(int index)
    {
        Tap(Cell(index));
        Tap(Cell(index));
    }

    /// <summary>Waits for a window that only celebrates, and taps it away.</summary>
    protected void Dismiss<T>()
    {
        Game.Until(static () => UI.CurWnd is T);
        Game.Run(2.5);
        Game.Click(UI.CurWnd!.Node);
        Game.Until(static () => UI.CurWnd is not T);
    }
}
