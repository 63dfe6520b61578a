namespace Tarnmere.Engine.Storage;

/// <summary>
/// The player's progress: whole files by name. What is saved in one frame reaches the disk together or not at all,
/// so an event that changes several files is never seen half done, however the game ends.
/// </summary>
/// <remarks>
/// Saving costs the frame nothing: one thread writes, in order. While it is busy, or the disk refuses, later frames gather
/// into one larger unit, in which the newest version of each file counts. All members belong to the main thread.
/// </remarks>
public sealed class SaveFolder : IDisposable
{
    const int FirstRetryMilliseconds = 1000;
    const int LongestRetryMilliseconds = 30_000;

    readonly IDisk _disk;
    readonly FileUnit _files;
    readonly List<DamagedFile> _damaged = [];

    /// <summary>Saved in this frame; the writer does not see it yet.</summary>
    readonly Dictionary<string, ReadOnlyMemory<byte>> _frame = [];

    /// <summary>Who saves at the end of this frame.</summary>
    readonly List<Action> _later = [];
    bool _isSavingNow;

    // Shared with the writer, under the gate.
    readonly object _gate = new();
    Dictionary<string, ReadOnlyMemory<byte>> _waiting = [];
    Dictionary<string, ReadOnlyMemory<byte>> _writing = [];
    Exception? _failure;
    int _attempts, _lastFailed, _wantedAttempt;
    bool _isEnding;

    Thread? _writer;
    string? _reported;

    public SaveFolder(IDisk disk)
    {
        _disk = disk;
        _files = new FileUnit(disk);
        // Nothing may be read before a unit that was interrupted is finished or gone.
        try { _files.Settle(); }
        catch (Exception failure) when (IsOfTheDisk(failure)) { Log.Error($"The saved files could not be put in order: {failure.Message}"); }
    }

    /// <summary>What keeps the latest progress from the disk. It is tried again until it works or the game ends.</summary>
    public SaveProblem Problem { get; private set; }

    public Signal<SaveProblem> ProblemChanged { get; } = new();

    /// <summary>Files found damaged since the start, for the game to tell the player.</summary>
    public IReadOnlyList<DamagedFile> Damaged => _damaged;

    /// <summary>Keeps a file. The bytes must not change afterwards.</summary>
    public void Save(string name, ReadOnlyMemory<byte> content)
    {
        if (name != Path.GetFileName(name) || name.Length == 0) throw new ArgumentException($"\"{name}\" is not a plain file name.", nameof(name));
        _frame[name] = content;
    }

    /// <summary>
    /// Has an action save files at the end of this frame, when they can show all that the frame has changed. Asking again in
    /// the same frame changes nothing.
    /// </summary>
    public void SaveLater(Action save)
    {
        if (!_later.Contains(save)) _later.Add(save);
    }

    /// <summary>
    /// Reads a file as it was last saved, or null when there is none. If <paramref name="parse"/> throws, the file counts as
    /// damaged: it is set aside and its last good copy is read.
    /// </summary>
    public T? Read<T>(string name, Func<ReadOnlyMemory<byte>, T> parse) where T : class
    {
        SaveNow();
        if (IsUnwritten(name, out var unwritten)) return parse(unwritten);
        if (TryParse(name, _files.Read, parse, out var damage) is { } found) return found;
        var copy = TryParse(FileUnit.LastVersionOf(name), _disk.Read, parse, out var damageOfCopy);
        if (damage != null) SetAside(name, damage, copy != null);
        if (damageOfCopy != null) SetAside(FileUnit.LastVersionOf(name), damageOfCopy, false);
        return copy;
    }

    /// <summary>Waits until everything saved so far is on the disk. False when the disk refused; it is tried again later.</summary>
    public bool Flush()
    {
        SaveNow();
        lock (_gate)
        {
            Release();
            // An attempt that runs now may not hold the newest files, so only the next one can fail for them.
            _wantedAttempt = _attempts + 1;
            Monitor.PulseAll(_gate);
            while (_waiting.Count + _writing.Count > 0 && _lastFailed < _wantedAttempt) Monitor.Wait(_gate);
        }
        Report();
        return Problem == SaveProblem.None;
    }

    /// <summary>Hands over what the last frame saved, and tells of a problem that has come or gone.</summary>
    internal void Update()
    {
        SaveNow();
        if (_frame.Count > 0) Release();
        Report();
    }

    public void Dispose()
    {
        if (!Flush()) Log.Error("The game ends without its latest progress on the disk.");
        lock (_gate)
        {
            _isEnding = true;
            Monitor.PulseAll(_gate);
        }
        _writer?.Join();
        _disk.Dispose();
    }

    void SaveNow()
    {
        // Who saves may read what was saved before.
        if (_isSavingNow) return;
        _isSavingNow = true;
        for (var i = 0; i < _later.Count; i++)
        {
            try { _later[i](); }
            catch (Exception failure) { Log.Failure($"{_later[i].Target} (saving)", failure); }
        }
        _later.Clear();
        _isSavingNow = false;
    }

    void Release()
    {
        if (_frame.Count == 0) return;
        lock (_gate)
        {
            foreach (var (name, content) in _frame) _waiting[name] = content;
            Monitor.PulseAll(_gate);
        }
        _frame.Clear();
        if (_writer != null) return;
        _writer = new Thread(WriteUnits) { Name = "Saves", IsBackground = true };
        _writer.Start();
    }

    void Report()
    {
        Exception? failure;
        lock (_gate) failure = _failure;
        if (failure?.Message != _reported)
        {
            _reported = failure?.Message;
            if (failure != null) Log.Error($"Progress could not be written and will be tried again: {failure.Message}");
            else Log.Info("Progress is written again.");
        }
        var problem = ProblemOf(failure);
        if (problem == Problem) return;
        Problem = problem;
        ProblemChanged.Raise(problem);
    }

    bool IsUnwritten(string name, out ReadOnlyMemory<byte> content)
    {
        if (_frame.TryGetValue(name, out content)) return true;
        lock (_gate) return _waiting.TryGetValue(name, out content) || _writing.TryGetValue(name, out content);
    }

    static T? TryParse<T>(string name, Func<string, byte[]?> read, Func<ReadOnlyMemory<byte>, T> parse, out Exception? damage) where T : class
    {
        damage = null;
        try { return ReadPatiently(name, read) is { Length: > 0 } content ? parse(content) : null; }
        catch (Exception failure)
        {
            damage = failure;
            return null;
        }
    }

    /// <summary>Another program may hold a file for a moment, as those do that look for viruses.</summary>
    static byte[]? ReadPatiently(string name, Func<string, byte[]?> read)
    {
        for (var triesLeft = 5; ; triesLeft--)
        {
            try { return read(name); }
            catch (IOException) when (triesLeft > 0) { Thread.Sleep(100); }
        }
    }

    void SetAside(string name, Exception damage, bool isReplaced)
    {
        var names = _disk.Names;
        var number = 1;
        while (names.Contains($"{name}.damaged{number}")) number++;
        var keptAs = $"{name}.damaged{number}";
        Log.Error($"{name} is damaged and kept as {keptAs}; {(isReplaced ? "its last good copy is used" : "there is no good copy")}. {damage}");
        try { _disk.Move(name, keptAs); }
        catch (Exception failure) when (IsOfTheDisk(failure)) { Log.Error($"{name} could not be set aside: {failure.Message}"); }
        _damaged.Add(new DamagedFile(name, keptAs, isReplaced));
    }

    /// <summary>The writer's thread.</summary>
    void WriteUnits()
    {
        var retry = FirstRetryMilliseconds;
        while (TakeUnit())
        {
            Exception? failure = null;
            try { _files.Write(_writing); }
            catch (Exception e) { failure = e; }
            lock (_gate)
            {
                _failure = failure;
                if (failure != null)
                {
                    _lastFailed = _attempts;
                    // What was saved meanwhile is newer.
                    foreach (var (name, content) in _writing) _waiting.TryAdd(name, content);
                }
                _writing = [];
                Monitor.PulseAll(_gate);
                if (failure == null) retry = FirstRetryMilliseconds;
                else if (!_isEnding && _wantedAttempt <= _attempts)
                {
                    // Woken early by the next save.
                    Monitor.Wait(_gate, retry);
                    retry = Math.Min(retry * 2, LongestRetryMilliseconds);
                }
            }
        }
    }

    bool TakeUnit()
    {
        lock (_gate)
        {
            while (_waiting.Count == 0 && !_isEnding) Monitor.Wait(_gate);
            if (_isEnding) return false;
            (_writing, _waiting) = (_waiting, []);
            _attempts++;
            return true;
        }
    }

    static bool IsOfTheDisk(Exception failure) => failure is IOException or UnauthorizedAccessException;

    static SaveProblem ProblemOf(Exception? failure) => failure switch
    {
        null => SaveProblem.None,
        UnauthorizedAccessException => SaveProblem.NotAllowed,
        IOException when IsFull(failure.HResult) => SaveProblem.DiskFull,
        _ => SaveProblem.Other,
    };

    /// <summary>The system's numbers for a full disk and a used-up share: Windows, macOS, Linux.</summary>
    static bool IsFull(int number) =>
        OperatingSystem.IsWindows() ? (number & 0xFFFF) is 39 or 112 : OperatingSystem.IsMacOS() ? number is 28 or 69 : number is 28 or 122;
}
