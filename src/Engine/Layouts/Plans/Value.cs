namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>Where the value of a setting comes from.</summary>
internal abstract class Value
{
    /// <summary>Whether it is available only after all elements of the copy have been created.</summary>
    public virtual bool IsLate => false;

    /// <summary>The value for one copy; null when it is unavailable.</summary>
    public abstract object? Get(Component owner, Copy copy);

    /// <summary>Adds the assets that it will load.</summary>
    public virtual void CollectAssets(ICollection<AssetValue> into) { }
}
