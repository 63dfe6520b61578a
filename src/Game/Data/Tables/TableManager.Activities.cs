using System.Diagnostics.CodeAnalysis;

namespace Tarnmere.Game.Data.Tables;

public sealed partial class TableManager
{
    /// <summary>The levels of the mine, each from the top down.</summary>
    public Dictionary<int, List<MinerLevelTableData>>? mMinerLevelGroupTable { get; private set; }

    public bool TryGetActivityTableData(int id, [NotNullWhen(true)] out ActivityTableData? row)
    {
        row = mActivityTableDataTable?.GetValueOrDefault(id);
        return row != null;
    }

    /// <summary>The groups of the schedule, in table order.</summary>
    public List<int> GetActivityGroup() => mActivityTableDataTable?.Values.Select(static a => a.Group).Distinct().ToList() ?? [];

    /// <summary>Ids of the activities that take turns in a group.</summary>
    public List<int> GetActivityGroupAllTableData(int group) =>
        mActivityTableDataTable?.Values.Where(a => a.Group == group).Select(static a => a.ID).ToList() ?? [];

    public bool TryGetMinerObjTableData(int id, [NotNullWhen(true)] out MinerObjTableData? row)
    {
        row = mMinerObjTableData?.GetValueOrDefault(id);
        return row != null;
    }

    /// <summary>The layers of a level of the mine from the top down, or null when there is no such level.</summary>
    public IReadOnlyList<MinerLevelTableData>? GetMinerLevelData(int level) => mMinerLevelGroupTable?.GetValueOrDefault(level);

    /// <summary>Rows of the board on which the diggers of a level are merged.</summary>
    public int GetMinerLevelMergeRaw(int level) => mMinerLevelGroupTable?.GetValueOrDefault(level)?[0].MergeRaw ?? 0;
}
