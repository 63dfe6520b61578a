namespace Tarnmere.Game.Activities.Miner;

/// <summary>Detects shovels and rockets that run into its owner.</summary>
public interface IMinerTriggerComponent : IMinerComponent
{
    void OnMinerTriggerEnter(MinerBaseObject enterObj);
}
