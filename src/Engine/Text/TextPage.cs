namespace Tarnmere.Engine.Text;

/// <summary>A texture on which finished lines of text are packed in rows of about their height.</summary>
internal sealed class TextPage(IGraphics graphics, int height) : IDisposable
{
    /// <summary>As wide as a line in the widest column; longer ones are drawn smaller.</summary>
    public const int Width = 2048;

    /// <summary>The first page mostly holds all texts. Further ones are made during play, so they are low if their line allows.</summary>
    public const int MostHeight = 1024, LeastHeight = 256;

    /// <summary>Heights of rows go up in steps, so that a row serves texts of nearly one size.</summary>
    const int RowStep = 8;

    sealed record Row(int Y, int Height)
    {
        public readonly FreeSpans Free = new(Width);
    }

    readonly FreeSpans _free = new(height);
    readonly List<Row> _rows = [];

    public Texture Texture { get; } = NewTexture(graphics, height);

    public bool IsEmpty => _free.IsAllFree;

    public bool TryTake(int width, int height, out PixelRect area)
    {
        var rowHeight = (height + RowStep - 1) / RowStep * RowStep;
        foreach (var row in _rows)
        {
            if (row.Height < rowHeight || row.Height > rowHeight + RowStep) continue;
            if (row.Free.Take(width) is >= 0 and var x)
            {
                area = new PixelRect(x, row.Y, width, height);
                return true;
            }
        }
        area = default;
        var y = _free.Take(rowHeight);
        if (y < 0) return false;
        var added = new Row(y, rowHeight);
        _rows.Add(added);
        area = new PixelRect(added.Free.Take(width), y, width, height);
        return true;
    }

    public void Give(PixelRect area)
    {
        for (var i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            if (row.Y != area.Y) continue;
            row.Free.Give(area.X, area.Width);
            if (!row.Free.IsAllFree) return;
            _free.Give(row.Y, row.Height);
            _rows.RemoveAt(i);
            return;
        }
    }

    static Texture NewTexture(IGraphics graphics, int height)
    {
        var texture = graphics.Create(Width, height, default, mipmaps: false);
        texture.Name = "text";
        return texture;
    }

    public void Dispose() => Texture.Dispose();
}
