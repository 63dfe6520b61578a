using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    /// <summary>The highest player level.</summary>
    public int MaxLevel { get; private set; }

    /// <summary>Experience from a level to the next; <see cref="int.MaxValue"/> for an unknown level.</summary>
    public int GetLevelExp(int level) => LevelRow(level)?.Exp ?? int.MaxValue;

    public SerializeVector2[]? GetLevelUpRewards(int level) => LevelRow(level)?.LevelRewards;

    /// <summary>What a round of customers gives that begins at this level.</summary>
    public SerializeVector2[]? GetTaskRewardsByLevel(int level) => LevelRow(level)?.RoundRewards;

    /// <summary>What a full line of the bingo card gives now.</summary>
    /// <param name="straight">Across or down, not from corner to corner.</param>
    public SerializeVector2[]? GetBingoRewards(bool straight)
    {
        var level = LevelRow(PlayerDataManager.Inst.GetPlayerLevel());
        return straight ? level?.BingoStraightReward : level?.BingoBiasReward;
    }

    public TaskTableData? GetTaskByID(int id) => mTaskTable?.GetValueOrDefault(id);

    /// <summary>The customers of a round. The caller releases the pooled list.</summary>
    public List<TaskTableData> GetTasksByRound(int round)
    {
        var tasks = ListPool<TaskTableData>.Inst.Get();
        foreach (var (_, task) in mTaskTable ?? [])
            if (task.TaskRound == round) tasks.Add(task);
        return tasks;
    }

    /// <summary>The player level at which a round can begin; <see cref="int.MaxValue"/> for an unknown round.</summary>
    public int GetLevelConditionByTaskRound(int round)
    {
        foreach (var (_, task) in mTaskTable ?? [])
            if (task.TaskRound == round) return task.NeedLevel;
        return int.MaxValue;
    }

    public int GetCustomerCountInTask(int round)
    {
        var count = 0;
        foreach (var (_, task) in mTaskTable ?? [])
            if (task.TaskRound == round) count++;
        return count;
    }

    LevelTableData? LevelRow(int level) => mLevelTable?.GetValueOrDefault(level);
}
