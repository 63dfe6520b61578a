namespace Tarnmere.Engine.Tasks;

/// <summary>A running resumable task. Keep it to stop the old run before a new one starts.</summary>
public sealed class TaskHandle : IEnding
{
    const int MostStepsAtOnce = 10_000;

    readonly Stack<IEnumerator<Wait>> _steps = new();
    Wait _wait;
    double _until;
    int _since;
    bool _stepping;

    internal TaskHandle(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    internal Component Owner { get; }

    /// <summary>True from the moment it waits for the end of a frame until that is over.</summary>
    internal bool WaitsForEndOfFrame => !HasEnded && _wait.What == Wait.Kind.EndOfFrame;

    public bool HasEnded { get; private set; }
    public bool IsRunning => !HasEnded;

    /// <summary>Receives the exception that ends the task, in place of the log.</summary>
    public Action<Exception>? Failed { get; set; }

    /// <summary>Stops the task and disposes of its iterator, which closes its "using" blocks.</summary>
    public void Stop()
    {
        if (HasEnded) return;
        HasEnded = true;
        // A task that stops itself is still inside its step; the runner closes it afterwards.
        if (!_stepping) Close();
    }

    /// <summary>Resumes the task if its wait is over.</summary>
    internal void Step()
    {
        if (!HasEnded && !_stepping && IsDue()) Advance();
    }

    /// <summary>For its owner no time has passed in this frame.</summary>
    internal void Postpone()
    {
        if (Time.Frame != _since) _until += _wait.What == Wait.Kind.RealSeconds ? Time.RealDelta : Time.Delta;
    }

    internal void Advance()
    {
        _stepping = true;
        try
        {
            for (var steps = 0; !HasEnded; steps++)
            {
                // A loop that waits for something that has already ended would hang the frame.
                if (steps > MostStepsAtOnce) throw new InvalidOperationException("It waits again and again for what has already ended; add Wait.NextFrame.");
                if (!_steps.Peek().MoveNext())
                {
                    _steps.Pop().Dispose();
                    if (_steps.Count == 0) HasEnded = true;
                    continue;
                }
                _wait = _steps.Peek().Current;
                _since = Time.Frame;
                switch (_wait.What)
                {
                    case Wait.Kind.Steps:
                        _steps.Push((IEnumerator<Wait>)_wait.Subject!);
                        continue;
                    case Wait.Kind.Ending when _wait.Subject is not IEnding { HasEnded: false }:
                        continue;
                    case Wait.Kind.Seconds:
                        _until = Time.SinceStart + _wait.Length;
                        break;
                    case Wait.Kind.RealSeconds:
                        _until = Time.RealSinceStart + _wait.Length;
                        break;
                }
                return;
            }
        }
        catch (Exception failure)
        {
            HasEnded = true;
            Report(failure);
        }
        finally
        {
            _stepping = false;
            if (HasEnded) Close();
        }
    }

    bool IsDue() => _wait.What switch
    {
        Wait.Kind.Ending => ((IEnding)_wait.Subject!).HasEnded,
        // A task started in the middle of a frame has waited for no frame yet.
        _ when Time.Frame == _since => false,
        // Half a millisecond: ten frames of a tenth are one second, whatever the rounding.
        Wait.Kind.Seconds => Time.SinceStart >= _until - 0.0005,
        Wait.Kind.RealSeconds => Time.RealSinceStart >= _until - 0.0005,
        Wait.Kind.Until => Asked((Func<bool>)_wait.Subject!),
        Wait.Kind.EndOfFrame => false,
        _ => true,
    };

    bool Asked(Func<bool> condition)
    {
        try { return condition(); }
        catch (Exception failure)
        {
            Report(failure);
            Stop();
            return false;
        }
    }

    void Report(Exception failure)
    {
        if (Failed != null) Failed(failure);
        else Log.Failure($"{Owner}, task", failure);
    }

    void Close()
    {
        while (_steps.Count > 0)
        {
            try { _steps.Pop().Dispose(); }
            catch (Exception failure) { Report(failure); }
        }
    }
}
