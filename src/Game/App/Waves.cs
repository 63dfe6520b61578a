namespace Tarnmere.Game.App;

/// <summary>The calm water that is seen until the first window opens.</summary>
sealed class Waves : Graphic
{
    const int Bands = 64;
    static readonly Color Light = Color.Parse("#8DF0F8"), Deep = Color.Parse("#0F66AE");

    protected override void OnDraw(Painter painter)
    {
        var area = Node.Rect;
        var height = area.Height / Bands;
        for (var i = 0; i < Bands; i++)
        {
            var sway = i == 0 ? 0 : MathF.Sin((float)Time.SinceStart * 0.8f + i * 0.9f) * height * 0.12f;
            painter.Solid(Rect.FromEdges(area.Left, area.Bottom, area.Right, area.Top - i * height + sway), Color.Lerp(Light, Deep, i / (Bands - 1f)));
        }
    }
}
