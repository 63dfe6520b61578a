using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.UI.Widgets.Lists;

/// <summary>
/// A list of pooled cells. Up to two lines are shown whole and stand still; a longer list scrolls in the height that its layout gives it.
/// </summary>
/// <remarks>
/// First <see cref="InitLength"/>, which returns the height for the list, then <see cref="FillInit"/>; <see cref="Recycle"/> in the end.
/// </remarks>
public sealed class WYNScrollRect : RecyclingList
{
    const int LinesThatStandStill = 2;

    Func<Node>? _take;
    Action<int, Node>? mBindData;
    int mTotalCount;
    float? _scrollHeight;

    public int ColumnsEachLine { get; set; } = 1;

    /// <summary>Gaps between columns and between lines.</summary>
    public Vector2 mSpace { get => Spacing; set => Spacing = value; }

    /// <summary>Sets the class of the pooled cells and the callback that binds one to an index.</summary>
    public void Register<T>(Action<T, int> bindData) where T : Component, IRecycleItem
    {
        Recycle();
        _take = () => ObjectPool<T>.Inst.Get(Scroll.Content)?.Node ?? new Node(typeof(T).Name);
        mBindData = (index, cell) =>
        {
            if (cell.Get<T>() is { } view) bindData(view, index);
        };
    }

    /// <summary>Prepares the list for so many cells and returns how high it is to be.</summary>
    public float InitLength(int count)
    {
        Recycle();
        _scrollHeight ??= Node.Height;
        mTotalCount = count;
        var columns = Math.Max(1, ColumnsEachLine);
        var lines = (count + columns - 1) / columns;
        // A single line stands in the middle.
        Columns = Math.Clamp(count, 1, columns);
        Scroll.Enabled = lines > LinesThatStandStill;
        return Scroll.Enabled ? _scrollHeight.Value : Padding.Top + lines * (CellSize.Y + Spacing.Y) - Spacing.Y + Padding.Bottom;
    }

    /// <summary>Shows the cells.</summary>
    public void FillInit()
    {
        if (_take == null || mBindData == null) throw new InvalidOperationException($"{Node.Path}: call {nameof(Register)} before filling the list.");
        Show(mTotalCount, _take, mBindData);
    }

    /// <summary>Returns all cells to their pool.</summary>
    public void Recycle() => RemoveCells();

    protected override void Drop(Node cell)
    {
        if (cell.Get<IRecycleItem>() is { } view) view.Recycle(null);
        else base.Drop(cell);
    }
}
