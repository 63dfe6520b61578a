using Tarnmere.Engine.Assets;

namespace Tarnmere.Game.Core.Assets;

/// <summary>
/// An asynchronous load. The caller owns it and may release it at any time; if it is still loading, its callbacks are then never called.
/// </summary>
public sealed class AddressableAnsycData<T> : IAssetData where T : class
{
    readonly AssetRequest<T> _request;

    internal AddressableAnsycData(AssetStore store, string path, Component? owner, Action<T>? successCallback, Action? failCallback) =>
        _request = store.LoadLater<T>(path, owner, asset =>
        {
            if (asset != null) successCallback?.Invoke(asset);
            else failCallback?.Invoke();
        });

    public int ReferenceCount => IsValid ? 1 : 0;
    public bool IsValid => IsLoading || _request.Asset != null;
    public bool IsDone => _request.HasEnded;
    public bool IsLoading => !_request.HasEnded;
    public T? Result => _request.Asset;

    object? IAssetData.Result => Result;

    public bool Release()
    {
        _request.Dispose();
        return true;
    }
}
