namespace Tarnmere.Engine;

/// <summary>An event without a value. A failure in one listener is logged and does not keep the others from hearing it.</summary>
public sealed class Signal : Listeners<Action>
{
    public void Raise()
    {
        foreach (var entry in Entries)
        {
            if (entry.Call is not { } listener) continue;
            try { listener(); }
            catch (Exception failure) { Report(listener, failure); }
        }
    }
}

/// <summary>An event that hands a value over.</summary>
public sealed class Signal<T> : Listeners<Action<T>>
{
    public void Raise(T value)
    {
        foreach (var entry in Entries)
        {
            if (entry.Call is not { } listener) continue;
            try { listener(value); }
            catch (Exception failure) { Report(listener, failure); }
        }
    }
}
