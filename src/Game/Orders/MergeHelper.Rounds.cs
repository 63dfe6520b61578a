using System.Diagnostics.CodeAnalysis;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Orders;

// Which customers come next, and who they are.
public static partial class MergeHelper
{
    /// <summary>Stands in tables for a customer who is not there yet.</summary>
    public const string RamdomCustomerTag = "random";

    /// <summary>How far back a round may come again.</summary>
    const int RandomTaskInPreCount = 20;

    static readonly string[] People = [.. Enumerable.Range(1001, 9).Select(static n => $"NPC_{n}")];

    /// <summary>The round after the highest one. While the player's level is too low for it, one of the rounds before comes again.</summary>
    public static int GetNextTaskRound()
    {
        var highest = PlayerDataManager.Inst.GetHighestTaskRound();
        if (PlayerDataManager.Inst.GetPlayerLevel() >= TableManager.Inst.GetLevelConditionByTaskRound(highest + 1)) return highest + 1;

        var recent = PlayerDataManager.Inst.GetOverTaskRound();
        var rounds = new List<int>();
        for (var round = Math.Max(1, highest - RandomTaskInPreCount); round < highest; round++)
            if (!recent.Contains(round)) rounds.Add(round);
        if (rounds.Count > 0) return Chance.Pick(rounds);
        return recent.TryDequeue(out var oldest) ? oldest : ConstData.kDefaultTaskRound;
    }

    /// <summary>Decides who brings new orders, and what the open ones ask for. They are not among the player's orders yet.</summary>
    public static void GenerateCustomData(List<TaskTableData> orders)
    {
        var people = new List<string>(People);
        foreach (var order in PlayerDataManager.Inst.GetCurrentTaskData()) people.Remove(order.PersonImg);
        foreach (var order in orders)
        {
            if (people.Count == 0) people.AddRange(People);
            if (order.PersonImg == RamdomCustomerTag) order.PersonImg = Chance.Pick(people);
            people.Remove(order.PersonImg);
            GenerateCustomData(order);
        }
    }

    /// <summary>
    /// Decides what an order asks for where the table only gives a level. Until customers look at the board, anything of that
    /// level will do.
    /// </summary>
    public static void GenerateCustomData(TaskTableData order)
    {
        var wishes = order.DynamicProps ?? [];
        for (var i = 0; i < wishes.Length; i++)
        {
            var items = TableManager.Inst.GetNormalTableDataByRecipe(wishes[i].x);
            if (items.Count > 0) wishes[i].x = Chance.Pick(items).ID;
            ListPool<NormalItemTableData>.Inst.Release(items);
        }
    }

    /// <summary>Whether one of the player's orders asks for something that does not exist.</summary>
    public static bool CheckErrorOrderInPlayerTasks([NotNullWhen(true)] out TaskTableData? ErrorTask)
    {
        ErrorTask = PlayerDataManager.Inst.GetCurrentTaskData().Find(CheckErrorInTask);
        return ErrorTask != null;
    }

    public static bool CheckErrorInTask(TaskTableData task)
    {
        foreach (var wish in (task.StaticProps ?? []).Concat(task.DynamicProps ?? []))
            if (TableManager.Inst.GetNormalItemDataByID(wish.x) == null) return true;
        return false;
    }
}
