namespace Tarnmere.Game.Core.Pools;

/// <summary>Names the layout from which <see cref="ObjectPool{T}"/> makes the views of this class.</summary>
/// <param name="layout">The address without "Assets/AddressableAsset/" and ".prefab".</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PooledAttribute(string layout) : Attribute
{
    public string Address { get; } = $"Assets/AddressableAsset/{layout}.prefab";

    /// <summary>The pool is cleared when the player leaves the merge scene.</summary>
    public bool BoardOnly { get; init; }
}
