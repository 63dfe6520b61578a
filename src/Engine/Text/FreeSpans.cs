namespace Tarnmere.Engine.Text;

/// <summary>A one-dimensional allocator: the free spans in a row of pixels.</summary>
internal sealed class FreeSpans
{
    readonly record struct Span(int Start, int Length);

    readonly int _length;
    readonly List<Span> _free = [];

    public FreeSpans(int length)
    {
        _length = length;
        _free.Add(new Span(0, length));
    }

    public bool IsAllFree => _free.Count == 1 && _free[0].Length == _length;

    /// <summary>Allocates a span and returns its start, or -1 when none is long enough.</summary>
    public int Take(int length)
    {
        for (var i = 0; i < _free.Count; i++)
        {
            var (start, free) = _free[i];
            if (free < length) continue;
            if (free == length) _free.RemoveAt(i);
            else _free[i] = new Span(start + length, free - length);
            return start;
        }
        return -1;
    }

    public void Give(int start, int length)
    {
        var i = 0;
        while (i < _free.Count && _free[i].Start < start) i++;
        if (i < _free.Count && _free[i].Start == start + length)
        {
            length += _free[i].Length;
            _free.RemoveAt(i);
        }
        if (i > 0 && _free[i - 1].Start + _free[i - 1].Length == start)
            _free[i - 1] = new Span(_free[i - 1].Start, _free[i - 1].Length + length);
        else _free.Insert(i, new Span(start, length));
    }
}
