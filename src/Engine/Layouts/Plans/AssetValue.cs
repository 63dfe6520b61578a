using System.Collections.Concurrent;

namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>An asset, loaded for the component and released with it.</summary>
internal abstract class AssetValue(string address) : Value
{
    static readonly ConcurrentDictionary<Type, Func<string, AssetValue>> Makers = new();

    public string Address => address;

    /// <summary>The class that the asset must have.</summary>
    public abstract Type Type { get; }

    public static AssetValue Of(Type asset, string address) =>
        Makers.GetOrAdd(asset, static type =>
        {
            var maker = typeof(AssetValue<>).MakeGenericType(type);
            return address => (AssetValue)Activator.CreateInstance(maker, address)!;
        })(address);

    public override void CollectAssets(ICollection<AssetValue> into) => into.Add(this);
}

internal sealed class AssetValue<T>(string address) : AssetValue(address) where T : class
{
    public override Type Type => typeof(T);

    public override object? Get(Component owner, Copy copy)
    {
        var store = copy.Host.Assets;
        var asset = store.Load<T>(Address);
        if (asset != null) owner.Own(new AssetUse(store, Address));
        return asset;
    }
}
