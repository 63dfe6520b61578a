namespace Tarnmere.Engine.Interface;

/// <summary>One graphic with what it inherits: what the canvas draws and the pointer asks.</summary>
internal readonly record struct DrawItem(Graphic Graphic, float Opacity, PixelRect? Clip, bool TakesPointer);

/// <summary>All visible graphics of a tree from back to front.</summary>
internal sealed class DrawOrder(Canvas canvas)
{
    sealed class Run
    {
        public int Layer, Order, Number;
        public readonly List<DrawItem> Items = [];
    }

    static readonly Comparison<Run> BackToFront = static (a, b) =>
        a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Number.CompareTo(b.Number);

    // Runs are kept with their lists, so that a frame allocates nothing.
    readonly List<Run> _spare = [], _runs = [];

    public List<DrawItem> Items { get; } = [];

    public void Build(Node root)
    {
        Items.Clear();
        foreach (var run in _runs) run.Items.Clear();
        _spare.AddRange(_runs);
        _runs.Clear();
        Collect(root, Begin(canvas.LayerNumber(Canvas.DefaultLayer), 0), 1, null, true);
        if (_runs.Count > 1) _runs.Sort(BackToFront);
        foreach (var run in _runs) Items.AddRange(run.Items);
    }

    Run Begin(int layer, int order)
    {
        Run run;
        if (_spare.Count == 0) run = new Run();
        else
        {
            run = _spare[^1];
            _spare.RemoveAt(_spare.Count - 1);
        }
        (run.Layer, run.Order, run.Number) = (layer, order, _runs.Count);
        _runs.Add(run);
        return run;
    }

    // Hot: every node, every frame.
    void Collect(Node node, Run run, float opacity, PixelRect? clip, bool takesPointer)
    {
        var clipBelow = clip;
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Graphic graphic:
                    run.Items.Add(new DrawItem(graphic, opacity, clip, takesPointer));
                    break;
                case Group group:
                    opacity *= group.Opacity;
                    takesPointer &= group.TakesPointer;
                    break;
                case ClipArea:
                    clipBelow = Shared(clip, canvas.ToPixels(node.Rect.Transform(node.World)));
                    break;
                case NestedOrder nested:
                    run = Begin(canvas.LayerNumber(nested.Layer), nested.Order);
                    break;
            }
        }
        for (var i = 0; i < node.ChildCount; i++)
            if (node[i].InScene) Collect(node[i], run, opacity, clipBelow, takesPointer);
    }

    static PixelRect Shared(PixelRect? outer, PixelRect inner)
    {
        if (outer is not { } o) return inner;
        int left = Math.Max(o.X, inner.X), top = Math.Max(o.Y, inner.Y);
        return new PixelRect(left, top,
            Math.Max(0, Math.Min(o.X + o.Width, inner.X + inner.Width) - left),
            Math.Max(0, Math.Min(o.Y + o.Height, inner.Y + inner.Height) - top));
    }
}
