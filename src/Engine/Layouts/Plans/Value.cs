namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>Where the value of a setting comes from.</summary>
internal abstract class Value
{
    /// <summary>Whether it can be had only after all elements of the copy have been made.</summary>
    public virtual bool IsLate => false;

    /// <summary>The value for one copy; null when it cannot be had.</summary>
    public abstract object? Get(Component owner, Copy copy);

    /// <summary>Adds the assets that it will ask for.</summary>
    public virtual void CollectAssets(ICollection<AssetValue> into) { }
}
