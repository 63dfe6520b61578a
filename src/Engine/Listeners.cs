namespace Tarnmere.Engine;

/// <summary>
/// Who listens to an event. A listener may end itself or others while it is called; one that is added meanwhile
/// is called from the next time on. <see cref="Signal"/> and <see cref="Signal{T}"/> say what is handed over.
/// </summary>
public abstract class Listeners<T> where T : Delegate
{
    private protected sealed class Entry(Listeners<T> list, T call) : IDisposable
    {
        public T? Call { get; private set; } = call;

        public void Dispose()
        {
            if (Call == null) return;
            Call = null;
            // A new array, since the old one may be in the middle of a call.
            list.Entries = Array.FindAll(list.Entries, e => e != this);
        }
    }

    private protected Entry[] Entries { get; private set; } = [];

    public bool IsEmpty => Entries.Length == 0;

    /// <summary>Adds a listener. Dispose of the result to end it; a component does that with <c>Own(button.Clicked.Listen(Buy))</c>.</summary>
    public IDisposable Listen(T listener)
    {
        var entry = new Entry(this, listener);
        Entries = [.. Entries, entry];
        return entry;
    }

    /// <summary>Ends the first listener that is this method. Does nothing when there is none.</summary>
    public void Remove(T listener) => Array.Find(Entries, e => e.Call == listener)?.Dispose();

    public void Clear()
    {
        foreach (var entry in Entries) entry.Dispose();
    }

    private protected static void Report(T listener, Exception failure) =>
        Log.Failure($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}", failure);
}
