namespace WYNMessage;

/// <summary>
/// The message bus: decouples the parts of the game. Every listener of a message type has received it
/// when <see cref="PublishMessage"/> returns.
/// </summary>
/// <remarks>Listeners outlive scenes: a destroyed one must unsubscribe. Owning the result of <see cref="Listen"/> does that.</remarks>
public sealed class MessageCenter
{
    static readonly Holder<MessageCenter> Instance = new(static () => new MessageCenter());

    readonly Dictionary<MessageType, Listeners> _listeners = [];

    public static MessageCenter Inst => Instance.Value;

    /// <summary>Subscribes a component for its lifetime: <c>Own(MessageCenter.Inst.Listen(this, MessageType.ChangeBg))</c>.</summary>
    /// <returns>The subscription; dispose of it to unsubscribe.</returns>
    public IDisposable Listen(IMessage listener, params MessageType[] types)
    {
        foreach (var type in types) AddListener(type, listener);
        return new Listening(this, listener, types);
    }

    /// <summary>Adding a listener once more changes nothing.</summary>
    public void AddListener(MessageType type, IMessage listener)
    {
        if (!_listeners.TryGetValue(type, out var listeners)) _listeners[type] = listeners = new Listeners();
        listeners.Add(listener);
    }

    public void RemoveListener(MessageType type, IMessage listener)
    {
        if (_listeners.TryGetValue(type, out var listeners)) listeners.Remove(listener);
    }

    /// <summary>Calls the listeners, the newest one first. The payload returns to its pool: do not touch it afterwards.</summary>
    public void PublishMessage(MessageType type, MessageData? data = null)
    {
        if (_listeners.TryGetValue(type, out var listeners)) listeners.Dispatch(type, data);
        data?.Recycle();
    }

    /// <summary>The same with a number, which comes as an <see cref="IntMessageData"/>.</summary>
    public void PublishMessage(MessageType type, int number)
    {
        var data = MessageDataPool<IntMessageData>.Inst.Get();
        data.SetData(number);
        PublishMessage(type, data);
    }

    sealed class Listening(MessageCenter center, IMessage listener, MessageType[] types) : IDisposable
    {
        public void Dispose()
        {
            foreach (var type in types) center.RemoveListener(type, listener);
        }
    }

    /// <summary>The listeners of one type. During a dispatch removed listeners leave null entries, so none is skipped or called twice.</summary>
    sealed class Listeners
    {
        readonly List<IMessage?> _entries = [];
        int _running;
        bool _hasGaps;

        public void Add(IMessage listener)
        {
            if (!_entries.Contains(listener)) _entries.Add(listener);
        }

        public void Remove(IMessage listener)
        {
            var place = _entries.IndexOf(listener);
            if (place < 0) return;
            if (_running == 0)
            {
                _entries.RemoveAt(place);
                return;
            }
            _entries[place] = null;
            _hasGaps = true;
        }

        public void Dispatch(MessageType type, MessageData? data)
        {
            _running++;
            for (var i = _entries.Count - 1; i >= 0; i--)
            {
                if (_entries[i] is not { } listener) continue;
                try { listener.OnReceive(type, data); }
                catch (Exception failure) { Log.Failure($"{listener} (receiving {type})", failure); }
            }
            if (--_running > 0 || !_hasGaps) return;
            _entries.RemoveAll(static p => p == null);
            _hasGaps = false;
        }
    }
}
