namespace Tarnmere.Game.Progress.Flights;

/// <summary>An item on its way to the merge cards, or to wherever it is wanted.</summary>
public sealed class PropAnimTpl : AnimTpl<PropAnimTpl>
{
    public int mID;
    public int mCount;
    public bool mShowNum;

    public void SetData(int id, int count, bool nativeSize, bool showNum) => (mID, mCount, mShowNum) = (id, count, showNum);

    public void DoMoveToMergeCardAnim() => Recycle();

    /// <param name="onAnimOver">Called when the icon has arrived.</param>
    public void DoPropAnim(Node destTf, Action<PropAnimTpl>? onAnimOver, Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool isfirst)
    {
        onAnimOver?.Invoke(this);
        Recycle();
    }
}
