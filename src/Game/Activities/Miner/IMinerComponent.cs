namespace Tarnmere.Game.Activities.Miner;

/// <summary>One aspect of a thing in the mine. Components reach one another through their owner, and the mine only by messages.</summary>
public interface IMinerComponent
{
    MinerBaseObject MinerGameObject { get; }

    /// <summary>Initialises it for one use. Owners are pooled, so it may be called again after <see cref="Reset"/>.</summary>
    void Init(MinerBaseObject owner);

    void OnDeath();

    /// <summary>The mine is cleared.</summary>
    void Reset();
}
