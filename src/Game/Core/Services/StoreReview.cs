namespace Tarnmere.Game.Core.Services;

/// <summary>The ways to rate the game. The desktop has no in-app review: its stand-in fails, which leads to the store page.</summary>
public static class StoreReview
{
    const string PackageId = "tarnmere";

    static readonly Holder<IStoreReview> Current = new(static () => new Unavailable());

    public static IStoreReview Service { get => Current.Value; set => Current.Value = value; }

    /// <summary>Does nothing while the settings name no store page.</summary>
    public static void OpenStorePage()
    {
        if (!Uri.TryCreate(ConstData.RateMarketUrl.Replace("{0}", PackageId), UriKind.Absolute, out var address)) return;
        if (!Host.Current.Backend.Open(address)) Log.Warning($"The store page {address} could not be opened.");
    }

    sealed class Unavailable : IStoreReview
    {
        public void Request(Action<object?> answered) => answered(null);
        public void Launch(object info, Action<bool> ended) => ended(false);
    }
}
