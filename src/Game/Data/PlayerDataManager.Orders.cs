using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Data;

// The orders of the customers come in rounds. Beside those of the round there may be extra ones, which pay a little gold,
// and one of a customer who waits only so long.
public sealed partial class PlayerDataManager
{
    /// <summary>So many extra visits within <see cref="ExtraPause"/> are enough.</summary>
    const int ExtraVisits = 5;
    const int LowestGoldOfRealOrder = 41;
    const float ChanceOfOneExtra = 0.7f;
    static readonly TimeSpan ExtraPause = TimeSpan.FromMinutes(10);

    /// <summary>
    /// Raised with the number of a finished round, after its reward has been paid. The interface then keeps other
    /// clicks away until it has shown that reward.
    /// </summary>
    public Signal<int> RoundFinished { get; } = new();

    /// <summary>Whether a bingo card with open cells stands in for the round's customers.</summary>
    public bool InBingoGame => mBingoData.mInBingoGame && !mBingoData.CheckAllBingo();

    /// <summary>Whether a bingo card follows the round that has just ended.</summary>
    public bool CanOpenBingoGame() => mBingoData.CanOpenBingoGame();

    /// <summary>The orders in play, in the order of the line.</summary>
    public List<TaskTableData> GetCurrentTaskData() => mMergeCoreData.mTaskDatas;
    public void SetPlayerTasksData(List<TaskTableData> orders) => mMergeCoreData.mTaskDatas = orders;

    /// <summary>Restarts the current round.</summary>
    public void ResetCurrectTaskData() => mMergeCoreData.mTaskDatas = [];

    /// <summary>Appends the orders and returns the whole list.</summary>
    public List<TaskTableData> AddPlayerTasksData(List<TaskTableData> orders)
    {
        mMergeCoreData.mTaskDatas.AddRange(orders);
        return mMergeCoreData.mTaskDatas;
    }

    public int GetCurrentTaskRound() => mMergeCoreData.mCurTaskRound;
    public void SetCurrentTaskRound(int round) => mMergeCoreData.mCurTaskRound = round;

    /// <summary>What the end of the round brings; null for nothing.</summary>
    public SerializeVector2[]? GetCurrentTaskReward() => mMergeCoreData.mCurTaskRewards;
    public void SetCurrentTaskReward(SerializeVector2[]? rewards) => mMergeCoreData.mCurTaskRewards = rewards;

    public int GetHighestTaskRound() => mMergeCoreData.mHighestTaskRound;

    /// <summary>The rounds that should not come again soon, oldest first.</summary>
    public Queue<int> GetOverTaskRound() => mMergeCoreData.OverTaskRecord;

    /// <summary>Begins a round: appends its orders to those that are left, and returns the whole list.</summary>
    public List<TaskTableData> CreateNewTasksByLevel(int round)
    {
        var rows = TableManager.Inst.GetTasksByRound(round);
        var orders = rows.ConvertAll(static r => r.DeepCopy());
        ListPool<TaskTableData>.Inst.Release(rows);
        MergeHelper.GenerateCustomData(orders);
        SetCurrentTaskReward(TableManager.Inst.GetTaskRewardsByLevel(GetPlayerLevel()));
        return AddPlayerTasksData(orders);
    }

    /// <summary>Adds one or two extra orders of a round, and returns the whole list.</summary>
    public List<TaskTableData> CreateExtraTask(int round)
    {
        var wanted = Chance.Value <= ChanceOfOneExtra ? 1 : 2;
        var orders = new List<TaskTableData>(wanted);
        var rows = TableManager.Inst.GetTasksByRound(round);
        foreach (var row in rows)
        {
            if (!EnableBeExtraOrder(row)) continue;
            var order = row.DeepCopy();
            order.IsExtra = true;
            orders.Add(order);
            if (orders.Count < wanted) continue;
            AfterGenerateExtraOrder();
            break;
        }
        ListPool<TaskTableData>.Inst.Release(rows);
        MergeHelper.GenerateCustomData(orders);
        return AddPlayerTasksData(orders);
    }

    /// <summary>Whether an order is small enough for an extra visit: it gives no things, and not much gold.</summary>
    public bool EnableBeExtraOrder(TaskTableData? order)
    {
        if (order?.Rewards is not { } rewards) return false;
        return Array.TrueForAll(rewards, static r => r.x <= ConstData.kAttrMaxID)
            && Array.Exists(rewards, static r => r is { x: (int)AttrType.gold, y: < LowestGoldOfRealOrder });
    }

    public void AfterGenerateExtraOrder()
    {
        var times = mMergeCoreData.ExtraTimeQueue;
        times.Enqueue(Time.Now);
        while (times.Count > ExtraVisits) times.Dequeue();
    }

    /// <summary>Whether extra visits came so fast that the next one has to wait.</summary>
    public bool IsGenerateExtraOrderCD()
    {
        if (mMergeCoreData.ExtraTimeQueue is not { Count: >= ExtraVisits } times) return false;
        var passed = Time.Now - times.Peek();
        // A visit that lies ahead tells of a clock that was set back, not of a pause.
        return passed >= TimeSpan.Zero && passed < ExtraPause;
    }

    /// <summary>Pays for a round whose last order was served, and chooses the next one.</summary>
    public void FinishTask(int round)
    {
        var core = mMergeCoreData;
        core.mHighestTaskRound = Math.Max(core.mHighestTaskRound, round);
        core.mCompeleteTaskCount++;
        core.OverTaskRecord.Enqueue(round);
        while (core.OverTaskRecord.Count > ConstData.kOverRecordQueueSize) core.OverTaskRecord.Dequeue();
        if (core.mCurTaskRewards is { } rewards) AddRewards(rewards, 1, false);
        core.mCurTaskRound = MergeHelper.GetNextTaskRound();
        SaveMergeData();
        SavePlayerBase();
        if (UIManager.IsBuilt) UIManager.Inst.LastOverTaskRound = round;
        RoundFinished.Raise(round);
    }

    /// <summary>Adds the order of a customer who waits two hours, in front of all others. Null when there is no such order.</summary>
    public TaskOnTime? AddOnTimeTask(int id)
    {
        if (TableManager.Inst.GetTaskByID(id) is not { } row) return null;
        var order = new TaskOnTime(row, Time.Now.AddHours(ConstData.kOnTimeTaskDuringHours));
        MergeHelper.GenerateCustomData(order);
        mMergeCoreData.mTaskDatas.Insert(0, order);
        SaveMergeData();
        SavePlayerBase();
        return order;
    }

    public TaskOnTime? GetOnTimeTask() => mMergeCoreData.mTaskDatas.OfType<TaskOnTime>().FirstOrDefault();

    /// <summary>Validates the orders once after loading. When one of them is broken, the round restarts.</summary>
    public void CheckTaskInfoOnLoad()
    {
        if (mMergeCoreData.mTaskDatas.Exists(static o => o == null || MergeHelper.IsRandom(o.PersonImg))
            || MergeHelper.CheckErrorOrderInPlayerTasks(out _))
            ResetCurrectTaskData();
        // After the clock was set back nobody waits longer than from now on.
        var latest = Time.Now.AddHours(ConstData.kOnTimeTaskDuringHours);
        if (GetOnTimeTask() is { } waiting && waiting.OverTime > latest) waiting.OverTime = latest;
    }
}
