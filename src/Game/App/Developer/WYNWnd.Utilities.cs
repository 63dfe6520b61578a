using Tarnmere.Game.Activities.Miner;
using Tarnmere.Game.Board;
using Tarnmere.Game.Board.Info;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress.Effects;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.App.Developer;

// Operations for a debugger or a test; no control of the panel calls them.
public sealed partial class WYNWnd
{
    /// <summary>Number 4, <see cref="TaskRewardTpl"/>, has no pool: those tiles are fixed children of their window.</summary>
    static readonly Action?[] Pools =
    [
        ObjectPool<ShiningSpine>.Init, ObjectPool<ShiningRewardTpl>.Init, ObjectPool<ColumnInProductions>.Init, null,
        ObjectPool<LandingSpine>.Init, ObjectPool<GoldLineSpine>.Init, ObjectPool<ExpAnimTpl>.Init, ObjectPool<GoldAnimTpl>.Init,
        ObjectPool<GemAnimTpl>.Init, ObjectPool<EnergyAnimTpl>.Init, ObjectPool<PropAnimTpl>.Init,
    ];

    /// <summary>Opens a gift pack regardless of its conditions, and shows its window.</summary>
    public static void TryOpenGiftPack(int id)
    {
        if (TableManager.Inst.GetGiftPackData(id) is not { } row) return;
        PlayerDataManager.Inst.GetGiftPackGroup(row.Type).ForceOpen(id);
        PlayerDataManager.Inst.OpenGiftPackWnd(id, auto: false);
    }

    /// <summary>Shows or hides the first node of that name.</summary>
    public static void DoSth(string name, bool active)
    {
        Below(Host.Current.Root).FirstOrDefault(node => node.Name == name)?.Active = active;

        static IEnumerable<Node> Below(Node node) => node.Children.SelectMany(Below).Prepend(node);
    }

    /// <summary>Creates the pool with this number, counted from 1; all of them for 0.</summary>
    public static void AddToPool(int index)
    {
        for (var i = 0; i < Pools.Length; i++)
            if (index == 0 || index == i + 1) Pools[i]?.Invoke();
    }

    /// <summary>Puts one item for each unfinished order on the board.</summary>
    public static void GenerateOrderAuto()
    {
        if (!CustomerHandler.HasSingle) return;
        var orders = CustomerHandler.Inst.GetAllUnCompleteOrders(includeMaking: false);
        foreach (var order in orders) AddToBoard(order.ID);
        ListPool<NormalItemTableData>.Inst.Release(orders);
    }

    /// <summary>Puts the item of each open bingo cell on the board.</summary>
    public static void PrepareBingo()
    {
        foreach (var cell in PlayerDataManager.Inst.mBingoData.Cells.Where(static cell => !cell.HasFinish)) AddToBoard(cell.ID);
    }

    /// <summary>Puts an item on a random free cell of the main board, or without it of the digger board.</summary>
    public static void AddToBoard(int id)
    {
        if (((MergeBoardBase?)MapManager.Inst ?? MinerGameWnd.Current?.mDigBoard) is not { } board) return;
        if (board.GetUsefulSlotByRamdon() is not { } cell) GlobalFunc.PrintBoardFull();
        else if (board is DigBoard diggers) diggers.GenerateMergeItem(cell.SlotPos, id);
        else ((MapManager)board).GenerateMergeItem(cell.SlotPos, id);
    }
}
