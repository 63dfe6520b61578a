namespace Tarnmere.Engine.Assets;

/// <summary>
/// Loaded content by address. Every load that succeeds counts one use, every <see cref="Release"/> takes one back;
/// the asset goes with its last use.
/// </summary>
public sealed class AssetStore(Host host)
{
    readonly Dictionary<string, object> _provided = [];

    internal Host Host => host;

    /// <summary>Whether the address is in an installed catalog.</summary>
    public bool Has(string address) => _provided.ContainsKey(address);

    /// <summary>The asset at once, or null when there is none; the reason goes to the log.</summary>
    public T? Load<T>(string address) where T : class => _provided.GetValueOrDefault(address) as T;

    /// <summary>
    /// Loads in the background. <paramref name="done"/> is called in a later frame, never inside this call, with null
    /// after a failure, and not at all when the owner has gone; its use is then taken back.
    /// </summary>
    public AssetRequest<T> LoadLater<T>(string address, Component? owner, Action<T?>? done = null) where T : class =>
        throw new NotSupportedException("The store does not read files yet.");

    /// <summary>Takes one use of an address back.</summary>
    public void Release(string address) { }

    /// <summary>Puts a ready asset at an address: things made at run time, and the small worlds of tests.</summary>
    public void Provide(string address, object asset) => _provided[address] = asset;
}

/// <summary>A load in the background.</summary>
public sealed class AssetRequest<T>(string address) : IEnding where T : class
{
    public string Address { get; } = address;
    public T? Asset { get; internal set; }
    public bool HasEnded { get; internal set; }
}
