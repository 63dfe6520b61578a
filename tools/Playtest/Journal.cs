namespace Tarnmere.Playtest;

/// <summary>Remembers the bot's last actions, for the report of a failure.</summary>
/// <param name="echo">Gets every action at once; null for none.</param>
sealed class Journal(IClock clock, TextWriter? echo)
{
    const int Capacity = 40;

    readonly Queue<string> _lines = new();
    string? _last;

    public IEnumerable<string> Lines => _lines;

    /// <param name="action">In brackets for a remark on what the bot has seen.</param>
    public void Add(string action)
    {
        // A remark that only repeats the last one would push the actions out.
        if (action == _last && action.StartsWith('(')) return;
        _last = action;
        var line = $"{clock.Now:MM-dd HH:mm:ss.f} {action}";
        echo?.WriteLine(line);
        _lines.Enqueue(line);
        if (_lines.Count > Capacity) _lines.Dequeue();
    }
}
