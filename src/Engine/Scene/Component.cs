using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Scene;

/// <summary>
/// A behaviour or a look of one node. Override the hooks that are needed; those left alone cost nothing.
/// </summary>
/// <remarks>
/// Lifecycle: <see cref="OnCreate"/> once, when the node first enters the scene; <see cref="OnEnable"/> then and
/// whenever node and component are on again; <see cref="OnStart"/> once, before the first frame; the steps of each frame;
/// <see cref="OnDisable"/> when either is switched off; <see cref="OnDestroy"/> last, only after OnCreate.
/// What outlives a call (subscriptions, loads, tweens) goes through <see cref="Own{T}"/> and ends with the component.
/// A failure inside a hook is logged and ends that call only.
/// </remarks>
public abstract class Component
{
    bool _enabled = true;
    bool _created, _isInUse, _isSettingUp;
    List<IDisposable>? _owned, _ownedForUse;

    internal bool Started { get; private set; }

    /// <summary>The lists of <see cref="FrameSteps"/> that hold this component.</summary>
    internal StepHooks Listed;

    /// <summary>The node this component sits on.</summary>
    public Node Node { get; private set; } = null!;
    internal bool HasNode => Node != null;

    /// <summary>False once destroyed.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>The component's own switch; its node may still be inactive.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (!HasNode || !Node.InScene || !_created || IsRunning == value) return;
            if (value) SwitchOn();
            else SwitchOff();
        }
    }

    /// <summary>Whether the component takes part in frames: enabled, and its node in the scene.</summary>
    public bool IsRunning { get; private set; }

    protected Host Host => Node.Host ?? Host.Current;

    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }

    /// <summary>Every frame, right after the pointer events: dragged things follow the pointer here.</summary>
    protected internal virtual void OnDragStep() { }

    /// <summary>Fifty times a second of game time.</summary>
    protected internal virtual void OnFixedStep() { }

    /// <summary>Every frame.</summary>
    protected internal virtual void OnUpdate() { }

    /// <summary>Every frame after tasks and tweens: skeletons and particles move on here.</summary>
    protected internal virtual void OnAnimate() { }

    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>Called when its node has returned to a pool and what it owned for that use has ended. Clear references to those here.</summary>
    protected virtual void OnUseEnded() { }

    /// <summary>Destroys this component alone; its node stays.</summary>
    public void Remove() => Node.Remove(this);

    /// <summary>
    /// Ties something to the life of this component: it is disposed of when the component is destroyed. In a pooled view it is disposed
    /// of when the view returns to its pool, unless it was owned in <see cref="OnCreate"/> or <see cref="OnStart"/>.
    /// </summary>
    public T Own<T>(T thing) where T : IDisposable
    {
        if (!Exists)
        {
            thing.Dispose();
            return thing;
        }
        var owned = _isInUse && !_isSettingUp ? _ownedForUse ??= [] : _owned ??= [];
        // Prune before the list grows: a long-lived component owns many finished tweens. A finished load still holds its asset.
        if (owned.Count == owned.Capacity) owned.RemoveAll(static t => t is IEnding { HasEnded: true } and not AssetRequest { IsHolding: true });
        owned.Add(thing);
        return thing;
    }

    /// <summary>Disposes of an owned object early.</summary>
    public void Release(IDisposable thing)
    {
        _owned?.Remove(thing);
        _ownedForUse?.Remove(thing);
        thing.Dispose();
    }

    /// <summary>
    /// Starts a resumable task. Its first part runs inside this call. It ends with its last step, by its handle, or
    /// when this component is destroyed or its node leaves the scene.
    /// </summary>
    public TaskHandle StartTask(IEnumerator<Wait> steps) => Host.Tasks.Start(this, steps);

    public void StopTasks()
    {
        if (HasNode && Node.Host != null) Host.Tasks.StopAll(this);
    }

    internal void Attach(Node node) => Node = node;

    internal void NodeEntered()
    {
        if (!_created)
        {
            _created = true;
            SetUp(static c => c.OnCreate());
        }
        if (_enabled && Exists && Node.InScene && !IsRunning) SwitchOn();
    }

    internal void NodeLeft()
    {
        if (IsRunning) SwitchOff();
        if (_created) Host.Tasks.StopAll(this);
    }

    internal void NodeDestroyed()
    {
        if (!Exists) return;
        Exists = false;
        if (_created)
        {
            Host.Tasks.StopAll(this);
            Call(static c => c.OnDestroy());
        }
        DisposeAll(_ownedForUse);
        DisposeAll(_owned);
    }

    internal void BeginUse() => _isInUse = true;

    internal void EndUse()
    {
        StopTasks();
        DisposeAll(_ownedForUse);
        Call(static c => c.OnUseEnded());
    }

    void DisposeAll(List<IDisposable>? owned)
    {
        while (owned is { Count: > 0 })
        {
            var last = owned[^1];
            owned.RemoveAt(owned.Count - 1);
            try { last.Dispose(); }
            catch (Exception failure) { Log.Failure(ToString(), failure); }
        }
    }

    internal void Start()
    {
        Started = true;
        SetUp(static c => c.OnStart());
    }

    void SwitchOn()
    {
        IsRunning = true;
        Host.Steps.Add(this);
        Call(static c => c.OnEnable());
    }

    void SwitchOff()
    {
        IsRunning = false;
        Call(static c => c.OnDisable());
    }

    void SetUp(Action<Component> hook)
    {
        _isSettingUp = true;
        Call(hook);
        _isSettingUp = false;
    }

    void Call(Action<Component> hook)
    {
        try { hook(this); }
        catch (Exception failure) { Log.Failure(ToString(), failure); }
    }

    /// <summary>Its node's path and its type, for the log.</summary>
    public override string ToString() => $"{Node?.Path} ({GetType().Name})";
}
