namespace Tarnmere.Game.Core.Services;

/// <summary>A store's in-app review. Callbacks come on the main thread, possibly after their window has closed.</summary>
public interface IStoreReview
{
    /// <param name="answered">Gets what <see cref="Launch"/> needs; null after an error.</param>
    void Request(Action<object?> answered);

    /// <param name="ended">Gets false after an error.</param>
    void Launch(object info, Action<bool> ended);
}
