namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>Packs rectangles on one page by best short side fit.</summary>
internal sealed class Packer(int width, int height)
{
    readonly record struct Area(int X, int Y, int Width, int Height)
    {
        public int Right => X + Width;
        public int Bottom => Y + Height;
        public bool Holds(Area o) => o.X >= X && o.Y >= Y && o.Right <= Right && o.Bottom <= Bottom;
        public bool Overlaps(Area o) => o.X < Right && X < o.Right && o.Y < Bottom && Y < o.Bottom;
    }

    // The largest free rectangles; they may overlap.
    readonly List<Area> _free = [new Area(0, 0, width, height)];

    /// <summary>Height down to the last taken row.</summary>
    public int UsedHeight { get; private set; }

    public bool TryPlace(int w, int h, out int x, out int y)
    {
        var best = default(Area);
        var (narrow, wide) = (int.MaxValue, int.MaxValue);
        foreach (var area in _free)
        {
            if (area.Width < w || area.Height < h) continue;
            int a = Math.Min(area.Width - w, area.Height - h), b = Math.Max(area.Width - w, area.Height - h);
            if (a > narrow || a == narrow && b >= wide) continue;
            (best, narrow, wide) = (area, a, b);
        }
        (x, y) = (best.X, best.Y);
        if (narrow == int.MaxValue) return false;
        Take(new Area(x, y, w, h));
        UsedHeight = Math.Max(UsedHeight, y + h);
        return true;
    }

    void Take(Area taken)
    {
        for (var i = _free.Count - 1; i >= 0; i--)
        {
            var area = _free[i];
            if (!area.Overlaps(taken)) continue;
            _free.RemoveAt(i);
            if (taken.X > area.X) _free.Add(area with { Width = taken.X - area.X });
            if (taken.Right < area.Right) _free.Add(new Area(taken.Right, area.Y, area.Right - taken.Right, area.Height));
            if (taken.Y > area.Y) _free.Add(area with { Height = taken.Y - area.Y });
            if (taken.Bottom < area.Bottom) _free.Add(new Area(area.X, taken.Bottom, area.Width, area.Bottom - taken.Bottom));
        }
        for (var i = _free.Count - 1; i >= 0; i--)
            for (var j = 0; j < _free.Count; j++)
                if (i != j && _free[j].Holds(_free[i]))
                {
                    _free.RemoveAt(i);
                    break;
                }
    }
}
