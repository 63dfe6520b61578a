namespace Tarnmere.Engine.Tweens;

/// <summary>
/// Tweens, intervals and callbacks on one timeline. Every value starts from where it is when its step begins, not when the
/// sequence is put together.
/// </summary>
/// <remarks>
/// A step on a node that has been destroyed is left out and the rest goes on; the sequence itself ends with the node it
/// was made for. Sequences can be steps of sequences.
/// </remarks>
public sealed class Sequence : Tween
{
    readonly record struct Step(double Start, Tween Tween);

    readonly List<Step> _steps = [];
    double _length, _lastStart;

    internal Sequence(Node node) : base(node) { }

    internal override double PassLength => _length;

    /// <summary>Adds a step that starts when all steps before it have ended.</summary>
    public Sequence Append(Tween step) => Add(_length, step);

    /// <summary>Adds a step that starts together with the one added last; its own delay comes on top.</summary>
    public Sequence Join(Tween step) => Add(_lastStart, step);

    /// <summary>Adds a step that starts at a time counted from the start of the sequence.</summary>
    public Sequence Insert(float seconds, Tween step) => Add(seconds, step);

    /// <summary>Adds a pause at the end.</summary>
    public Sequence Interval(float seconds)
    {
        MustNotHaveBegun();
        _lastStart = _length;
        _length += seconds;
        return this;
    }

    /// <summary>Invokes a callback when all steps before it have ended.</summary>
    public Sequence Call(Action action) => Add(_length, new CallStep(Node, action));

    /// <summary>Invokes a callback at a time counted from the start of the sequence.</summary>
    public Sequence CallAt(float seconds, Action action) => Add(seconds, new CallStep(Node, action));

    Sequence Add(double start, Tween step)
    {
        MustNotHaveBegun();
        step.MustNotHaveBegun();
        if (step.Loops == Endless) throw new InvalidOperationException("A step must come to an end. Loop the sequence, or start the endless tween in a call.");
        step.Parent = this;
        var i = _steps.Count;
        while (i > 0 && _steps[i - 1].Start > start) i--;
        _steps.Insert(i, new Step(start, step));
        _lastStart = start;
        _length = Math.Max(_length, start + step.WholeLength);
        return this;
    }

    private protected override void Play(double to, int pass, bool forwards, bool silent)
    {
        // A callback may kill the sequence.
        if (forwards)
        {
            for (var i = 0; i < _steps.Count && !IsStopped; i++)
            {
                var (start, step) = _steps[i];
                if (start > to + Tolerance) return;
                step.Go(to - start, forwards, silent);
            }
        }
        else
        {
            for (var i = _steps.Count - 1; i >= 0 && !IsStopped; i--)
            {
                var (start, step) = _steps[i];
                if (start + step.WholeLength >= to - Tolerance) step.Go(to - start, forwards, silent);
            }
        }
    }

    private protected override void NextPass(bool forwards)
    {
        if (Mode == LoopMode.Incremental) RenewSteps();
        else Play(forwards ? 0 : _length, 0, !forwards, silent: true);
    }

    internal override void Renew()
    {
        base.Renew();
        RenewSteps();
    }

    void RenewSteps()
    {
        foreach (var step in _steps) step.Tween.Renew();
    }

    /// <summary>A callback step.</summary>
    sealed class CallStep(Node node, Action action) : Tween(node)
    {
        internal override double PassLength => 0;

        private protected override void Play(double to, int pass, bool forwards, bool silent)
        {
            if (!silent) Invoke(action);
        }
    }
}
