namespace Tarnmere.Game.Activities.Miner;

/// <summary>Notices shovels and rockets that run into its owner.</summary>
public interface IMinerTriggerComponent : IMinerComponent
{
    void OnMinerTriggerEnter(MinerBaseObject enterObj);
}
