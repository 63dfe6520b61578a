using System.Reflection;

namespace Tarnmere.Engine.Scene;

/// <summary>Calls the hooks of running components, only those that a class overrides.</summary>
internal sealed class FrameSteps
{
    [Flags]
    enum Hooks { None = 0, Start = 1, Drag = 2, Fixed = 4, Update = 8, Animate = 16 }

    static readonly Dictionary<Type, Hooks> HooksOfType = [];

    readonly List<Component> _starting = [];
    readonly StepList _drag = new(static c => c.OnDragStep());
    readonly StepList _fixed = new(static c => c.OnFixedStep());
    readonly StepList _update = new(static c => c.OnUpdate());
    readonly StepList _animate = new(static c => c.OnAnimate());

    public void Add(Component component)
    {
        var hooks = HooksOf(component.GetType());
        if ((hooks & Hooks.Start) != 0 && !component.Started) _starting.Add(component);
        if ((hooks & Hooks.Drag) != 0) _drag.Add(component);
        if ((hooks & Hooks.Fixed) != 0) _fixed.Add(component);
        if ((hooks & Hooks.Update) != 0) _update.Add(component);
        if ((hooks & Hooks.Animate) != 0) _animate.Add(component);
    }

    public void Remove(Component component)
    {
        var hooks = HooksOf(component.GetType());
        if ((hooks & Hooks.Start) != 0) _starting.Remove(component);
        if ((hooks & Hooks.Drag) != 0) _drag.Remove(component);
        if ((hooks & Hooks.Fixed) != 0) _fixed.Remove(component);
        if ((hooks & Hooks.Update) != 0) _update.Remove(component);
        if ((hooks & Hooks.Animate) != 0) _animate.Remove(component);
    }

    public void RunDragStep()
    {
        Start();
        _drag.Run();
    }

    public void RunFixedStep() => _fixed.Run();

    public void RunUpdate()
    {
        Start();
        _update.Run();
    }

    public void RunAnimate() => _animate.Run();

    void Start()
    {
        // A hook may make further components, which start in the same frame, or switch off those that wait.
        while (_starting.Count > 0)
        {
            var component = _starting[0];
            _starting.RemoveAt(0);
            component.Start();
        }
    }

    static Hooks HooksOf(Type type)
    {
        if (HooksOfType.TryGetValue(type, out var hooks)) return hooks;
        hooks = Overrides(type, "OnStart", Hooks.Start) | Overrides(type, nameof(Component.OnDragStep), Hooks.Drag)
            | Overrides(type, nameof(Component.OnFixedStep), Hooks.Fixed) | Overrides(type, nameof(Component.OnUpdate), Hooks.Update)
            | Overrides(type, nameof(Component.OnAnimate), Hooks.Animate);
        return HooksOfType[type] = hooks;
    }

    static Hooks Overrides(Type type, string method, Hooks hook)
    {
        var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes);
        return found?.DeclaringType == typeof(Component) ? Hooks.None : hook;
    }

    /// <summary>Components in the order in which they were switched on. Those added during a run wait for the next one.</summary>
    sealed class StepList(Action<Component> step)
    {
        readonly List<Component?> _components = [];
        bool _running, _hasGaps;

        public void Add(Component component) => _components.Add(component);

        public void Remove(Component component)
        {
            var i = _components.IndexOf(component);
            if (i < 0) return;
            if (_running)
            {
                _components[i] = null;
                _hasGaps = true;
            }
            else _components.RemoveAt(i);
        }

        public void Run()
        {
            _running = true;
            var count = _components.Count;
            for (var i = 0; i < count; i++)
            {
                if (_components[i] is not { } component) continue;
                try { step(component); }
                catch (Exception failure) { Log.Failure($"{component.Node.Path} ({component.GetType().Name})", failure); }
            }
            _running = false;
            if (!_hasGaps) return;
            _components.RemoveAll(static c => c == null);
            _hasGaps = false;
        }
    }
}
