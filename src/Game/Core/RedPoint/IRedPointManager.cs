namespace RedPoint;

/// <summary>Counts what waits for the player's attention, by places such as "Root|Activity|Monopoly|Dice".</summary>
public interface IRedPointManager
{
    /// <summary>Clears all counts and callbacks.</summary>
    void Clear();

    /// <summary>Names a place, so that something can be counted there.</summary>
    void InsertNode(string name);

    /// <param name="contentChild">True: the place goes with all below it. False: only what is counted at the place itself.</param>
    void DeleteNode(string name, bool contentChild);

    /// <param name="clearAll">Sets the place's own count to 0, whatever <paramref name="delta"/> is.</param>
    void AddRedPointCount(string name, int delta, bool clearAll = false);

    /// <summary>Calls back with the total count of a path, now and whenever it changes.</summary>
    bool RegistCallBack(string name, Action<int> callback);

    void UnRegistCallBack(string name, Action<int> callback);

    /// <summary>Removes the callback of this path.</summary>
    void UnRegistAllCallBack(string name);
}
