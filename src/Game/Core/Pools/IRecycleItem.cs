namespace Tarnmere.Game.Core.Pools;

/// <summary>Something pooled that wants to know when it is taken into use and when it leaves.</summary>
public interface IRecycleItem
{
    /// <summary>It has been taken from its pool.</summary>
    void AddListener();

    /// <summary>It leaves use and hears of nothing any more.</summary>
    void RemoveListener();

    /// <summary>Gives itself back, perhaps after a last animation.</summary>
    /// <param name="callback">Called when it has gone.</param>
    void Recycle(Action? callback);
}
