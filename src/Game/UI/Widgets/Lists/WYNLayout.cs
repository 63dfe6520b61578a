namespace Tarnmere.Game.UI.Widgets.Lists;

/// <summary>
/// Places the active children in centred rows on request, never automatically: reward tiles fly away one by one, and the others stay.
/// </summary>
public sealed class WYNLayout : Grid
{
    /// <summary>What a window needs around the rows.</summary>
    const float Margin = 60;

    float LineHeight;

    public WYNLayout()
    {
        Enabled = false;
        AlignsEachRow = true;
        MaxEachLine = 1;
    }

    public Vector2 SpaceSize { get => Spacing; set => Spacing = value; }
    public int MaxEachLine { get => Columns; set => Columns = Math.Max(1, value); }

    /// <summary>Height of the rows as they were last laid out, with a margin.</summary>
    public float Height => LineHeight + Margin;

    public void LayOut() => PlaceChildren();

    protected override Vector2 Arrange(Rect inside)
    {
        var needed = base.Arrange(inside);
        LineHeight = needed.Y;
        return needed;
    }
}
