namespace Tarnmere.Game.Home;

/// <summary>What the decorations cast on the ground. All of it is drawn below all of them, in one go.</summary>
public sealed class GroundShadows : Graphic
{
    /// <summary>The ground is seen from so flat an angle.</summary>
    const float Flatness = 0.3f;

    public Sprite m_pPicture = null!;

    internal IReadOnlyList<DecSprite> Decorations { get; set; } = [];
    internal TankLight? Light { get; set; }

    // Hot: every decoration, every frame.
    protected override void OnDraw(Painter painter)
    {
        if (Light is not { Shadow.A: > 0 } light) return;
        for (var i = 0; i < Decorations.Count; i++)
        {
            var decoration = Decorations[i];
            var strength = decoration.Footing;
            if (strength <= 0) continue;
            var place = decoration.Node.Position;
            var size = decoration.Node.Size * Vector2.Abs(decoration.Node.Scale);
            var away = Vector2.Normalize(place - light.LampPlace);
            var reach = away * size.Y * 0.35f * new Vector2(1, Flatness);
            var half = new Vector2(size.X * 0.6f, size.X * 0.6f * Flatness) + Vector2.Abs(reach) * 0.5f;
            var middle = place + reach * 0.5f + new Vector2(0, size.Y * 0.02f);
            painter.Sprite(m_pPicture, Rect.FromEdges(middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y),
                new Color(light.Shadow.R, light.Shadow.G, light.Shadow.B, light.Shadow.A * strength));
        }
    }
}
