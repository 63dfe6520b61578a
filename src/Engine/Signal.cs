namespace Tarnmere.Engine;

/// <summary>
/// An event. Listening returns a subscription to dispose of, so a component writes
/// <c>Own(button.Clicked.Listen(Buy))</c> and is never called after its end.
/// </summary>
/// <remarks>Listeners are called in subscription order. One that is removed is not called any more, one that is added
/// while the signal is raised waits for the next time, and one that fails is logged and does not stop the others.</remarks>
public sealed class Signal
{
    readonly Listeners<Action> _listeners = new();

    public IDisposable Listen(Action handler) => _listeners.Add(handler);

    public void Raise()
    {
        var count = _listeners.Begin();
        for (var i = 0; i < count; i++)
        {
            if (_listeners[i] is not { } handler) continue;
            try { handler(); }
            catch (Exception failure) { _listeners.Report(handler, failure); }
        }
        _listeners.End();
    }
}

/// <summary>A <see cref="Signal"/> with an argument. For more than one value use a small record.</summary>
public sealed class Signal<T>
{
    readonly Listeners<Action<T>> _listeners = new();

    public IDisposable Listen(Action<T> handler) => _listeners.Add(handler);

    public void Raise(T news)
    {
        var count = _listeners.Begin();
        for (var i = 0; i < count; i++)
        {
            if (_listeners[i] is not { } handler) continue;
            try { handler(news); }
            catch (Exception failure) { _listeners.Report(handler, failure); }
        }
        _listeners.End();
    }
}

/// <summary>The listeners of one signal. Slots of removed listeners stay empty until no raise is in progress.</summary>
sealed class Listeners<T> where T : Delegate
{
    readonly List<Place> _places = [];
    int _running;
    bool _hasGaps;

    public T? this[int index] => _places[index].Handler;

    public IDisposable Add(T handler)
    {
        var place = new Place(this, handler);
        _places.Add(place);
        return place;
    }

    public int Begin()
    {
        _running++;
        return _places.Count;
    }

    public void End()
    {
        if (--_running > 0 || !_hasGaps) return;
        _places.RemoveAll(static p => p.Handler == null);
        _hasGaps = false;
    }

    public void Report(T handler, Exception failure) => Log.Failure(handler, "listening", failure);

    sealed class Place(Listeners<T> list, T handler) : IDisposable
    {
        public T? Handler { get; private set; } = handler;

        public void Dispose()
        {
            if (Handler == null) return;
            Handler = null;
            if (list._running > 0) list._hasGaps = true;
            else list._places.Remove(this);
        }
    }
}
