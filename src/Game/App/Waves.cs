namespace Tarnmere.Game.App;

/// <summary>The animated backdrop shown until the first window opens.</summary>
sealed class Waves : Graphic
{
    const int Bands = 64;
    static readonly Color Light = Color.Parse("#8DF0F8"), Deep = Color.Parse("#0F66AE");

    protected override void OnDraw(Painter painter)
    {
        var area = Node.Rect;
        for (var i = 0; i < Bands; i++)
            painter.Solid(Rect.FromEdges(area.Left, Crest(area, i + 1), area.Right, Crest(area, i)), Color.Lerp(Light, Deep, i / (Bands - 1f)));
    }

    /// <summary>Where a band begins and the one above it ends.</summary>
    static float Crest(Rect area, int band)
    {
        var height = area.Height / Bands;
        var sway = band is 0 or Bands ? 0 : MathF.Sin((float)Time.SinceStart * 0.8f + band * 0.9f) * height * 0.12f;
        return area.Top - band * height + sway;
    }
}
