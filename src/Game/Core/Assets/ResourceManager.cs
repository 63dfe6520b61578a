using System.Diagnostics.CodeAnalysis;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Skeletons;

namespace Tarnmere.Game.Core.Assets;

/// <summary>
/// Loads content by its full address ("Assets/AddressableAsset/..."). Synchronous loads are cached and reference-counted:
/// every successful <see cref="Load{T}"/> is released with <see cref="UnLoad(string)"/>. A load in the background belongs
/// to its caller. Components do both through <see cref="AssetBehaviour"/>, which tracks their loads.
/// </summary>
public sealed partial class ResourceManager
{
    /// <summary>A customer's rig; both places take the name of the customer's picture.</summary>
    public const string customerSpinePath = "Assets/AddressableAsset/CommonSpine/CustomerSpine/{0}/{1}.asset";

    /// <summary>The rig of a fish or decoration; both places take its id.</summary>
    public const string commonSpineFishDecSkeletonPath = "Assets/AddressableAsset/CommonSpine/Fish/{0}/{1}_SkeletonData.asset";

    /// <summary>The rig of a maker at work, by its merge type.</summary>
    public const string makerWorkingSpinePath = "Assets/AddressableAsset/CommonSpine/MakerSpinesAnim/{0}/Maker_{0}.asset";

    static readonly Holder<ResourceManager> Instance = new(static () => new ResourceManager());

    // Only what was loaded here: the store also counts references of layouts and asynchronous loads, which are not ours to release.
    readonly Dictionary<string, AddressableData> _assets = [];

    public static ResourceManager Inst => Instance.Value;

    static AssetStore Store => Host.Current.Assets;

    /// <summary>Loads synchronously. Returns false when there is no such asset.</summary>
    public bool Load<T>(string path, [NotNullWhen(true)] out T? obj) where T : class
    {
        if (_assets.TryGetValue(path, out var held))
        {
            obj = held.Result as T;
            if (obj == null) Log.Error($"{path} is a {held.Result?.GetType().Name}, not a {typeof(T).Name}.");
            else held.ReferenceCount++;
            return obj != null;
        }
        obj = Store.Load<T>(path);
        if (obj != null) _assets.Add(path, new AddressableData(Store, path, obj));
        return obj != null;
    }

    /// <summary>Loads in the background. One of the callbacks runs in a later frame, unless the handle was released or the owner destroyed.</summary>
    public AddressableAnsycData<T> LoadAsync<T>(string path, Action<T>? successCallback = null, Action? failCallback = null, Component? owner = null)
        where T : class => new(Store, path, owner, successCallback, failCallback);

    /// <summary>Releases one successful <see cref="Load{T}"/>. Does nothing for an address without references.</summary>
    public void UnLoad(string? path)
    {
        if (path != null && _assets.TryGetValue(path, out var held) && held.Release()) _assets.Remove(path);
    }

    public void UnLoad(IAssetData? data) => data?.Release();

    /// <summary>The rig of a maker at work; null when its merge type has none. Release it with <see cref="ReleaseMakerWorkingSpine"/>.</summary>
    public RigData? GetMakerWorkingSpine(int mergeType) => Load<RigData>(string.Format(makerWorkingSpinePath, mergeType), out var rig) ? rig : null;

    public void ReleaseMakerWorkingSpine(int mergeType) => UnLoad(string.Format(makerWorkingSpinePath, mergeType));

    /// <summary>Whether everything that an address needs is on this device.</summary>
    public bool CheckIfAddressableResourceExists(string key) => Store.Has(key);
}
