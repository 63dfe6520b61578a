using Tarnmere.Engine.Storage;
using Tarnmere.Game.App;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Tests.App;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.Board;

/// <summary>The whole game, standing on the main board and played with the pointer. Cells count from the lower left.</summary>
/// <example><code>
/// using var game = new BoardGame();
/// game.Put(300101, 0, 0);
/// game.Put(300101, 1, 0);
/// game.Drag((0, 0), (1, 0));
/// Assert.Equal(300102, game.IdAt(1, 0));
/// </code></example>
sealed class BoardGame : IDisposable
{
    /// <summary>Long enough for any move, merge or landing.</summary>
    const double RestTime = 0.9;

    /// <param name="board">Written as for <see cref="MergeShell.LayOut"/>; by default empty and open. Null: the board of a new player.</param>
    /// <param name="before">Called at home, before the board is built.</param>
    public BoardGame(string? board = "", int level = 1, Action? before = null) => Start(new MemoryDisk(), () =>
    {
        if (board != null) MergeShell.LayOut(board, level);
        UIManager.Inst.mTopUI!.mLevelLine.FlushUI();
        before?.Invoke();
    });

    public Playing Game { get; private set; } = null!;
    public MapManager Board => MapManager.Inst!;
    public PlayerDataManager Player => PlayerDataManager.Inst;

    /// <summary>One customer who wants this item; call it before the board is built.</summary>
    public static void Order(int id, string person = "NPC_1001") => PlayerDataManager.Inst.SetPlayerTasksData(
        [new TaskTableData { TaskID = 1, TaskRound = 1, PersonImg = person, StaticProps = [new SerializeVector2(id, 1)], Rewards = [] }]);

    public SlotItem Cell(int x, int y) => (SlotItem)Board.GetSlot(x, y)!;
    public MergeItem? At(int x, int y) => (MergeItem?)Cell(x, y).GetItem();

    /// <summary>0 for an empty cell.</summary>
    public int IdAt(int x, int y) => At(x, y)?.MData?.ID ?? 0;

    /// <summary>Puts a fresh item on a free cell, without the window that presents new ones.</summary>
    public MergeItem Put(int id, int x, int y, bool inBubble = false)
    {
        var data = MergeDataFactory.CreateById(id)!;
        if (inBubble) data = MergeDataFactory.CopyToLockMergeItem(data)!;
        Player.TryUnlockInfoInHandBook(data.mItemTableData!);
        data.SetSlotPos(x, y);
        return Board.GenerateMergeItem(data, true, false, MoveAnimType.NormalMove);
    }

    public void Run(double seconds) => Game.Run(seconds);
    public void Frame() => Game.Run(0.01);

    /// <summary>Moves the pointer to a place on the canvas, for one frame.</summary>
    public void Point(Vector2 place, bool isPressed)
    {
        (Game.Backend.Pointer, Game.Backend.IsPressed) = (Game.Host.Canvas.ToPixels(place), isPressed);
        Frame();
    }

    public Vector2 PlaceOf((int X, int Y) cell) => Cell(cell.X, cell.Y).Node.WorldPosition;

    /// <summary>Two frames; nothing has come to rest afterwards.</summary>
    public void Tap(int x, int y) => Game.Click(Cell(x, y).Node);

    public void Click(Node node) => Game.Click(node);

    /// <summary>Drags an item to a place and holds it there, longer than the board remembers what it has passed over.</summary>
    public void Hold((int X, int Y) from, Vector2 to)
    {
        Point(PlaceOf(from), true);
        Point(PlaceOf(from) + new Vector2(12, 0), true);
        Point(to, true);
        Run(ConstData.SS_Time);
    }

    public void Release()
    {
        Game.Backend.IsPressed = false;
        Frame();
    }

    /// <summary>Drags, drops and lets everything come to rest.</summary>
    public void Drag((int X, int Y) from, Vector2 to)
    {
        Hold(from, to);
        Release();
        Run(RestTime);
    }

    public void Drag((int X, int Y) from, (int X, int Y) to) => Drag(from, PlaceOf(to));

    /// <summary>Closes the game as the player would, starts it again and goes to the board.</summary>
    public void Reopen()
    {
        Game.Host.Quit();
        var now = Game.Host.Clock.Now;
        Start(Game.Kill(), null, now);
    }

    /// <summary>Kills the game without letting it save, starts it again and goes to the board.</summary>
    public void Crash()
    {
        Game.Host.Saves.Flush();
        Start(Game.Kill(), null);
    }

    public void GoHome()
    {
        Shell.inst.GoToHome(direct: true);
        Game.Until(static () => Playing.IsAtHome && !UIManager.Inst.IsLoadingShown && UIManager.Inst.IsWndOpen(WindowType.HomeWnd));
    }

    public void GoToBoard()
    {
        Shell.inst.GoToMerge();
        Game.Until(static () => MergeShell.Inst is { mMergeInited: true } && UIManager.Inst.MFreezeTag == FreezeLayer.None);
        Shell.inst.LockHomeUI = false;
    }

    public int Count(AttrType money) => Player.GetPlayerMoneyCount(money);
    public void Set(AttrType money, int amount) => Player.AddMoney(amount - Count(money), money, RefreshUI: true);

    /// <summary>Every item as "x-y id", in the order of the cells.</summary>
    public string[] Items() => [.. Board.mMergeItems.Select(static view => $"{view.MData!.mSlotX}-{view.MData.mSlotY} {view.MData.ID}").Order()];

    /// <summary>Checks what must hold whenever the board is at rest: views, cells, data and the list of free cells agree, and nothing is stuck.</summary>
    public void AssertSound()
    {
        var cells = Board.GetSlots().Cast<SlotItem>().ToList();
        Assert.Equal(Board.mMergeItems.Count, cells.Count(static cell => cell.GetItem() != null));
        foreach (var view in Board.mMergeItems)
        {
            var cell = (SlotItem)Board.GetSlot(view)!;
            Assert.Same(view, cell.GetItem());
            Assert.True(cell.IsUnlock, $"An item lies on the closed cell {cell.SlotPos}.");
            Assert.Equal((cell.ItemRoot, Vector2.Zero, Vector2.One), (view.Node.Parent, view.Node.Position, view.Node.Scale));
            Assert.Equal((false, false, false, true), (view.IsBusy, view.IsAniming, view.IsDragging, view.TakesPointer));
        }
        Assert.Equal(cells.Where(static cell => cell.IsUnlock && cell.GetItem() == null).Order(), Board.GetAllUsefulSlots().Order());
        Assert.Null(Board.selectingRoot.GetBelow<MergeItem>());
        Assert.Equal((false, FreezeLayer.None), (Board.IsDragging, UIManager.Inst.MFreezeTag));
    }

    public void Dispose() => Game.Dispose();

    void Start(IDisk disk, Action? before, DateTimeOffset? now = null)
    {
        Game = new Playing(disk, now);
        Game.Backend.Height = 1540;
        Game.Host.Preferences.Set(ConstData.kFirstEnterGame, 1);
        Game.SkipGreetings();
        Game.Until(static () => Playing.IsAtHome && UIManager.Inst.IsWndOpen(WindowType.HomeWnd), atMost: 30);
        before?.Invoke();
        GoToBoard();
    }
}
