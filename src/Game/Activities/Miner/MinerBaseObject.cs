namespace Tarnmere.Game.Activities.Miner;

/// <summary>A thing in the mine: a block, a shovel, a chest.</summary>
public class MinerBaseObject : Component;
