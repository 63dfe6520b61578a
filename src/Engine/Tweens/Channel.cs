using Tarnmere.Engine.Interface;

namespace Tarnmere.Engine.Tweens;

/// <summary>The getter and setter of a tweened value, which has up to four components.</summary>
sealed record Channel(Func<object, Vector4> Get, Action<object, Vector4> Set)
{
    public static readonly Channel Position = OfNode(static n => n.Position, static (n, v) => n.Position = v);
    public static readonly Channel X = OfNode(static n => n.Position.X, static (n, v) => n.Position = new Vector2(v, n.Position.Y));
    public static readonly Channel Y = OfNode(static n => n.Position.Y, static (n, v) => n.Position = new Vector2(n.Position.X, v));
    public static readonly Channel Anchored = OfNode(static n => n.AnchoredPosition, static (n, v) => n.AnchoredPosition = v);
    public static readonly Channel AnchoredX =
        OfNode(static n => n.AnchoredPosition.X, static (n, v) => n.AnchoredPosition = new Vector2(v, n.AnchoredPosition.Y));
    public static readonly Channel AnchoredY =
        OfNode(static n => n.AnchoredPosition.Y, static (n, v) => n.AnchoredPosition = new Vector2(n.AnchoredPosition.X, v));
    public static readonly Channel World = OfNode(static n => n.WorldPosition, static (n, v) => n.WorldPosition = v);
    public static readonly Channel Scale = OfNode(static n => n.Scale, static (n, v) => n.Scale = v);
    public static readonly Channel ScaleX = OfNode(static n => n.Scale.X, static (n, v) => n.Scale = new Vector2(v, n.Scale.Y));
    public static readonly Channel ScaleY = OfNode(static n => n.Scale.Y, static (n, v) => n.Scale = new Vector2(n.Scale.X, v));
    public static readonly Channel Rotation = OfNode(static n => n.Rotation, static (n, v) => n.Rotation = v);
    public static readonly Channel Width = OfNode(static n => n.Width, static (n, v) => n.Width = v);

    public static readonly Channel Color = new(static g => ((Graphic)g).Color.ToVector(), static (g, v) => ((Graphic)g).Color = v.ToColor());
    public static readonly Channel Alpha =
        new(static g => new Vector4(((Graphic)g).Color.A), static (g, v) => ((Graphic)g).Color = ((Graphic)g).Color.WithAlpha(v.X));
    public static readonly Channel Opacity = new(static g => new Vector4(((Group)g).Opacity), static (g, v) => ((Group)g).Opacity = v.X);
    public static readonly Channel Fill = new(static i => new Vector4(((Image)i).Fill), static (i, v) => ((Image)i).Fill = v.X);

    static Channel OfNode(Func<Node, Vector2> get, Action<Node, Vector2> set) =>
        new(n => new Vector4(get((Node)n), 0, 0), (n, v) => set((Node)n, new Vector2(v.X, v.Y)));

    static Channel OfNode(Func<Node, float> get, Action<Node, float> set) =>
        new(n => new Vector4(get((Node)n), 0, 0, 0), (n, v) => set((Node)n, v.X));
}
