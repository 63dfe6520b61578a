using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.UI.Widgets.Lists;

/// <summary>A list whose items are as high as each needs. The callback gives an item its height before it returns.</summary>
public sealed class VariableinfiniteScroll : TemplateList
{
    const float FramesPerSecond = 60;

    int jumpIndex = -1;

    public VariableinfiniteScroll() => ReadsHeights = true;

    /// <summary>How fast it moves to an index: canvas units in a sixtieth of a second.</summary>
    public float MoveSpeed { get; set; } = 1;

    public void SetData(int count, Template scrollItemGo, Action<int, Node, bool> callback) => Begin(count, scrollItemGo, callback, 0, null);

    /// <param name="index">The index at the top. One that does not exist shows nothing.</param>
    /// <param name="calculateHeight">The height that the item of an index is going to have.</param>
    public void SetDataAndIndex(int count, Template scrollItemGo, Action<int, Node, bool> callback, int index, Func<int, float> calculateHeight) =>
        Begin(index >= 0 && index < count ? count : 0, scrollItemGo, callback, index, calculateHeight);

    /// <summary>The index of the upper item in view.</summary>
    public int GetCurIndex() => FirstInView;

    /// <summary>Moves until an index stands at the top. The player's finger ends it.</summary>
    public void JumpToIndex(int index)
    {
        if (index >= 0 && index < Count && !Scroll.IsDragging) jumpIndex = index;
    }

    public void StopJump() => jumpIndex = -1;

    protected override void OnUpdate()
    {
        if (Scroll.IsDragging) StopJump();
        if (jumpIndex < 0) return;
        Scroll.Stop();
        var way = OffsetOf(jumpIndex) - Scroll.Offset.Y;
        var step = MoveSpeed * FramesPerSecond * Math.Min(Time.RealDelta, 0.1f);
        if (Math.Abs(way) > step)
        {
            Scroll.Offset += new Vector2(0, Math.Sign(way) * step);
            return;
        }
        GoTo(jumpIndex);
        // Items that came into view just now may be higher than was thought, and leave more to go.
        if (Math.Abs(OffsetOf(jumpIndex) - Scroll.Offset.Y) < 0.5f) StopJump();
    }

    void Begin(int count, Template scrollItemGo, Action<int, Node, bool> callback, int index, Func<int, float>? heightOf)
    {
        StopJump();
        Show(scrollItemGo, count, (i, item, isInit) =>
        {
            item.Get<VariableinfiniteScrollItem>()?.RefreshData(i);
            callback(i, item, isInit);
        }, index, heightOf);
    }
}
