using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Board;

/// <summary>The base of everything on a board that carries decorations: items and cells.</summary>
public class AssembleItem : AssetBehaviour, IRecycleItem
{
    /// <summary>Whether it waits in its pool.</summary>
    public bool IsRecycled;

    public virtual void AddListener()
    {
        IsRecycled = false;
        Node.Scale = Vector2.One;
    }

    public virtual void RemoveListener() { }

    public virtual void Recycle(Action? callback)
    {
        RemoveListener();
        callback?.Invoke();
    }
}
