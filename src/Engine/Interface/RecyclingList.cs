namespace Tarnmere.Engine.Interface;

/// <summary>
/// A long list that makes only the cells in view and hands those that leave it to the next rows. Sits beside a <see cref="ScrollView"/>
/// and gives its content the length of the whole list.
/// </summary>
/// <remarks>
/// All rows are as high as <see cref="CellSize"/>, unless <see cref="ReadsHeights"/> is on: then each cell may set its own height while it
/// is bound, and what is in view stays where it is while the list learns the heights above it.
/// </remarks>
public class RecyclingList : Component
{
    /// <summary>Cells this far outside the view are there already.</summary>
    const float Ahead = 40;

    readonly List<Node> _spare = [];
    readonly List<Cell> _cells = [];
    Func<Node>? _make;
    Action<int, Node>? _bind;
    float[] _tops = [0];
    ScrollView? _scroll;
    float _shownOffset, _shownHeight;
    bool _isStale;

    readonly record struct Cell(int Index, Node Node);

    public Vector2 CellSize { get; set; } = new(100);
    public Vector2 Spacing { get; set; }

    /// <summary>Empty margin around all cells.</summary>
    public Edges Padding { get; set; }

    /// <summary>Cells side by side; 0 for as many as fit.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>A last row that is not full spreads its cells evenly.</summary>
    public bool SpreadsLastRow { get; set; }

    /// <summary>Each row takes the height that its cell has after it was bound. For lists of one column.</summary>
    public bool ReadsHeights { get; set; }

    public int Count { get; private set; }

    public ScrollView Scroll => _scroll ??= Node.Get<ScrollView>()
        ?? throw new InvalidOperationException($"{Node.Path}: a RecyclingList needs a ScrollView beside it.");

    /// <summary>Shows so many cells. The cells of an earlier call are reused when they were made by the same method.</summary>
    /// <param name="make">Makes an empty cell.</param>
    /// <param name="bind">Fills a cell for an index; the cell may have shown any other index before.</param>
    /// <param name="first">The index that stands at the top.</param>
    public void Show(int count, Func<Node> make, Action<int, Node> bind, int first = 0)
    {
        if (_make != make) Clear();
        (Count, _make, _bind) = (count, make, bind);
        Recycle(0);
        MeasureRows();
        _isStale = true;
        GoTo(first);
    }

    /// <summary>Binds all cells in view again: the data behind them has changed.</summary>
    public void Refresh()
    {
        _isStale = true;
        Fill();
    }

    /// <summary>The cell that shows an index now, or null.</summary>
    public Node? CellOf(int index)
    {
        foreach (var cell in _cells)
            if (cell.Index == index) return cell.Node;
        return null;
    }

    /// <summary>
    /// The offset of the scroll view at which an index is in view: at its top (0), in the middle (0.5), at its foot (1) or between.
    /// Never beyond the ends. Tween <see cref="ScrollView.Offset"/> there to glide.
    /// </summary>
    public float OffsetOf(int index, float align = 0)
    {
        var row = Math.Clamp(index, 0, Math.Max(0, Count - 1)) / ColumnCount;
        if (row >= Rows) return 0;
        var top = _tops[row];
        var room = ViewHeight - RowHeight(row);
        return Math.Clamp(top - room * align, 0, Math.Max(0, Scroll.Content.Height - ViewHeight));
    }

    /// <summary>Brings an index into view at once.</summary>
    public void GoTo(int index, float align = 0)
    {
        Scroll.Stop();
        Scroll.Offset = Scroll.Offset with { Y = OffsetOf(index, align) };
        Fill();
    }

    protected internal override void OnAnimate() => Fill();

    protected override void OnDestroy() => Clear();

    int ColumnCount => ReadsHeights ? 1 : Columns > 0 ? Columns
        : Math.Max(1, (int)((ViewWidth - Padding.Left - Padding.Right + Spacing.X) / (CellSize.X + Spacing.X) + 0.001f));

    int Rows => _tops.Length - 1;
    float ViewHeight => Scroll.Content.Parent!.Height;
    float ViewWidth => Scroll.Content.Parent!.Width;
    float RowHeight(int row) => _tops[row + 1] - _tops[row] - Spacing.Y;

    void MeasureRows()
    {
        var columns = ColumnCount;
        _tops = new float[(Count + columns - 1) / columns + 1];
        _tops[0] = Padding.Top;
        for (var row = 1; row < _tops.Length; row++) _tops[row] = _tops[row - 1] + CellSize.Y + Spacing.Y;
        var content = Scroll.Content;
        // It grows from the upper edge, as wide as the view.
        content.AnchorMin = content.Pivot = new Vector2(0, 1);
        content.AnchorMax = Vector2.One;
        content.AnchoredPosition = content.SizeDelta = Vector2.Zero;
        FitContent();
    }

    void FitContent() => Scroll.Content.Height = Rows == 0 ? 0 : _tops[^1] - Spacing.Y + Padding.Bottom;

    // Hot: every frame, though nearly always nothing has moved.
    void Fill()
    {
        if (_bind == null) return;
        var (offset, height) = (Scroll.Offset.Y, ViewHeight);
        if (!_isStale && offset == _shownOffset && height == _shownHeight) return;
        (_shownOffset, _shownHeight) = (offset, height);

        var columns = ColumnCount;
        var (from, to) = (RowAt(offset - Ahead) * columns, Math.Min(Count, (RowAt(offset + height + Ahead) + 1) * columns));
        for (var i = _cells.Count - 1; i >= 0; i--)
            if (_cells[i].Index < from || _cells[i].Index >= to) Recycle(i, i + 1);
        for (var index = from; index < to; index++)
        {
            if (CellOf(index) is { } there)
            {
                if (_isStale) Bind(index, there);
                continue;
            }
            var cell = TakeCell();
            _cells.Add(new Cell(index, cell));
            Bind(index, cell);
            // What was learned may bring further rows into view, or push these out of it.
            if (ReadsHeights) to = Math.Min(Count, RowAt(Scroll.Offset.Y + height + Ahead) + 1);
        }
        _isStale = false;
        foreach (var cell in _spare) cell.Active = false;
    }

    void Bind(int index, Node cell)
    {
        var (row, column) = (index / ColumnCount, index % ColumnCount);
        cell.Active = true;
        if (!ReadsHeights) cell.Size = CellSize;
        try { _bind!(index, cell); }
        catch (Exception failure) { Log.Failure($"{Node.Path} (cell {index})", failure); }
        if (ReadsHeights && Math.Abs(cell.Height - RowHeight(row)) > 0.01f) Learn(row, cell.Height);
        Put(cell, row, column);
    }

    void Put(Node cell, int row, int column)
    {
        cell.AnchorMin = cell.AnchorMax = new Vector2(0, 1);
        cell.AnchoredPosition = new Vector2(Left(row, column) + cell.Pivot.X * cell.Width, -_tops[row] - (1 - cell.Pivot.Y) * cell.Height);
    }

    float Left(int row, int column)
    {
        var columns = ColumnCount;
        var room = ViewWidth - Padding.Left - Padding.Right;
        var inRow = Math.Min(columns, Count - row * columns);
        if (SpreadsLastRow && inRow < columns)
        {
            var gap = (room - inRow * CellSize.X) / (inRow + 1);
            return Padding.Left + gap + column * (CellSize.X + gap);
        }
        // All columns together stand in the middle.
        return Padding.Left + (room - columns * (CellSize.X + Spacing.X) + Spacing.X) * 0.5f + column * (CellSize.X + Spacing.X);
    }

    void Learn(int row, float height)
    {
        var change = height - RowHeight(row);
        for (var i = row + 1; i < _tops.Length; i++) _tops[i] += change;
        FitContent();
        foreach (var cell in _cells)
            if (cell.Index > row) Put(cell.Node, cell.Index, 0);
        // A row that begins above the view would push what is in view; the view goes along.
        if (_tops[row] < Scroll.Offset.Y) Scroll.Shift(change);
    }

    int RowAt(float offset)
    {
        var i = Array.BinarySearch(_tops, offset);
        return Math.Clamp(i >= 0 ? i : ~i - 1, 0, Math.Max(0, Rows - 1));
    }

    Node TakeCell()
    {
        if (_spare.Count > 0)
        {
            var spare = _spare[^1];
            _spare.RemoveAt(_spare.Count - 1);
            return spare;
        }
        var cell = _make!();
        cell.SetParent(Scroll.Content, keepPlace: false);
        return cell;
    }

    void Recycle(int from, int to = int.MaxValue)
    {
        to = Math.Min(to, _cells.Count);
        for (var i = from; i < to; i++) _spare.Add(_cells[i].Node);
        _cells.RemoveRange(from, to - from);
    }

    void Clear()
    {
        Recycle(0);
        foreach (var cell in _spare) cell.Destroy();
        _spare.Clear();
    }
}
