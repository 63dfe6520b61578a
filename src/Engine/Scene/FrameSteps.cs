using System.Reflection;

namespace Tarnmere.Engine.Scene;

/// <summary>Hooks that a component may override and that are called frame by frame.</summary>
[Flags]
internal enum StepHooks : byte { None = 0, Start = 1, Drag = 2, Fixed = 4, Update = 8, Animate = 16 }

/// <summary>Calls the hooks of running components, only those that a class overrides.</summary>
internal sealed class FrameSteps
{
    static readonly Dictionary<Type, StepHooks> HooksOfType = [];

    readonly List<Component> _starting = [];
    readonly StepList _drag = new(StepHooks.Drag, static c => c.OnDragStep());
    readonly StepList _fixed = new(StepHooks.Fixed, static c => c.OnFixedStep());
    readonly StepList _update = new(StepHooks.Update, static c => c.OnUpdate());
    readonly StepList _animate = new(StepHooks.Animate, static c => c.OnAnimate());

    /// <summary>A component begins to run. Removal is lazy: the lists drop it when they find it stopped.</summary>
    public void Add(Component component)
    {
        var missing = HooksOf(component.GetType()) & ~component.Listed;
        if (component.Started) missing &= ~StepHooks.Start;
        component.Listed |= missing;
        if ((missing & StepHooks.Start) != 0) _starting.Add(component);
        if ((missing & StepHooks.Drag) != 0) _drag.Add(component);
        if ((missing & StepHooks.Fixed) != 0) _fixed.Add(component);
        if ((missing & StepHooks.Update) != 0) _update.Add(component);
        if ((missing & StepHooks.Animate) != 0) _animate.Add(component);
    }

    public void RunDragStep() => Run(_drag);
    public void RunFixedStep() => Run(_fixed);
    public void RunUpdate() => Run(_update);
    public void RunAnimate() => Run(_animate);

    void Run(StepList steps)
    {
        // Before every kind of step, so that no component is stepped before its start. A start may make further components.
        for (var i = 0; i < _starting.Count; i++)
        {
            var component = _starting[i];
            component.Listed &= ~StepHooks.Start;
            if (component.IsRunning) component.Start();
        }
        _starting.Clear();
        steps.Run();
    }

    static StepHooks HooksOf(Type type)
    {
        if (HooksOfType.TryGetValue(type, out var hooks)) return hooks;
        hooks = Overrides(type, "OnStart", StepHooks.Start) | Overrides(type, nameof(Component.OnDragStep), StepHooks.Drag)
            | Overrides(type, nameof(Component.OnFixedStep), StepHooks.Fixed) | Overrides(type, nameof(Component.OnUpdate), StepHooks.Update)
            | Overrides(type, nameof(Component.OnAnimate), StepHooks.Animate);
        return HooksOfType[type] = hooks;
    }

    static StepHooks Overrides(Type type, string method, StepHooks hook)
    {
        var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes);
        return found?.DeclaringType == typeof(Component) ? StepHooks.None : hook;
    }

    /// <summary>Components in the order in which they were switched on. Those added during a run wait for the next one.</summary>
    sealed class StepList(StepHooks hook, Action<Component> step)
    {
        readonly List<Component> _components = [];

        public void Add(Component component) => _components.Add(component);

        // Hot: every component with a step, every frame.
        public void Run()
        {
            int count = _components.Count, kept = 0;
            for (var i = 0; i < count; i++)
            {
                var component = _components[i];
                if (!component.IsRunning)
                {
                    component.Listed &= ~hook;
                    continue;
                }
                _components[kept++] = component;
                try { step(component); }
                catch (Exception failure) { Log.Failure(component.ToString(), failure); }
            }
            if (kept < count) _components.RemoveRange(kept, count - kept);
        }
    }
}
