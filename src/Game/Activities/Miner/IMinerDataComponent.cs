using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The table values of a thing in the mine, and the reward that it holds.</summary>
public interface IMinerDataComponent : IMinerComponent
{
    MinerType Type { get; }
    int ID { get; }
    int MaxHealth { get; }
    int Attack { get; }
    int CanThrough { get; }
    float Spring { get; }
    float Speed { get; }

    /// <summary>The material of a block.</summary>
    int Level { get; }
    int Width { get; }
    int Height { get; }

    /// <summary>-1 for none.</summary>
    int RewardID { get; }
    int RewardNum { get; }

    /// <param name="levelData">The layer in which it lies; null for shovels and rockets.</param>
    void Init(MinerObjTableData data, MinerLevelTableData? levelData);

    /// <summary>Reports the reward to the mine.</summary>
    void GetReward();
}
