using SkiaSharp;

namespace Tarnmere.Engine.Text;

/// <summary>
/// Rasterises the outline of a glyph with exact area coverage. Drawing it on a Skia canvas takes
/// five times as long for a Chinese character, and a window may open with two hundred of them.
/// </summary>
internal sealed class ShapeFiller
{
    /// <summary>Curves are flattened to within a twentieth of a pixel.</summary>
    const float PiecesPerBend = 5;

    readonly SKPoint[] _points = new SKPoint[4];

    // How much more of a pixel is covered than of the one to its left.
    float[] _steps = [];
    int _width, _height;

    /// <summary>Coverage of the last shape, row by row.</summary>
    public byte[] Coverage { get; private set; } = [];

    public void Fill(SKPath path, float moveX, float moveY, int width, int height)
    {
        (_width, _height) = (width, height);
        var size = (width + 2) * height;
        if (_steps.Length < size) _steps = new float[size * 2];
        if (Coverage.Length < size) Coverage = new byte[size * 2];
        _steps.AsSpan(0, size).Clear();
        using (var pieces = path.CreateRawIterator())
        {
            Vector2 start = default, last = default;
            for (var verb = pieces.Next(_points); verb != SKPathVerb.Done; verb = pieces.Next(_points))
            {
                switch (verb)
                {
                    case SKPathVerb.Move:
                        start = last = Point(0);
                        break;
                    case SKPathVerb.Line:
                        Line(last, last = Point(1));
                        break;
                    case SKPathVerb.Quad:
                        Quadratic(last, Point(1), last = Point(2));
                        break;
                    case SKPathVerb.Cubic:
                        Cubic(last, Point(1), Point(2), last = Point(3));
                        break;
                    case SKPathVerb.Close:
                        Line(last, last = start);
                        break;
                }
            }
        }
        AddUp();

        Vector2 Point(int i) => new(_points[i].X + moveX, _points[i].Y + moveY);
    }

    void Quadratic(Vector2 a, Vector2 b, Vector2 c)
    {
        var pieces = 1 + (int)MathF.Sqrt((a - 2 * b + c).Length() * PiecesPerBend);
        var from = a;
        for (var i = 1; i < pieces; i++)
        {
            var t = i / (float)pieces;
            var to = Vector2.Lerp(Vector2.Lerp(a, b, t), Vector2.Lerp(b, c, t), t);
            Line(from, to);
            from = to;
        }
        Line(from, c);
    }

    void Cubic(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var pieces = 1 + (int)MathF.Sqrt(((a - 2 * b + c).Length() + (b - 2 * c + d).Length()) * PiecesPerBend * 1.5f);
        var from = a;
        for (var i = 1; i <= pieces; i++)
        {
            var t = i / (float)pieces;
            var middle = Vector2.Lerp(b, c, t);
            var to = Vector2.Lerp(Vector2.Lerp(Vector2.Lerp(a, b, t), middle, t), Vector2.Lerp(middle, Vector2.Lerp(c, d, t), t), t);
            Line(from, to);
            from = to;
        }
    }

    /// <summary>Adds the area to the right of a line: positive downwards, negative upwards, so that only the inside of a shape remains.</summary>
    void Line(Vector2 a, Vector2 b)
    {
        if (a.Y == b.Y) return;
        var direction = 1f;
        if (a.Y > b.Y) (a, b, direction) = (b, a, -1f);
        var slope = (b.X - a.X) / (b.Y - a.Y);
        var lastRow = Math.Min(_height - 1, (int)MathF.Ceiling(b.Y) - 1);
        for (var row = Math.Max(0, (int)a.Y); row <= lastRow; row++)
        {
            float top = Math.Max(a.Y, row), bottom = Math.Min(b.Y, row + 1);
            float left = a.X + (top - a.Y) * slope, right = a.X + (bottom - a.Y) * slope;
            if (left > right) (left, right) = (right, left);
            Row(row * (_width + 2), (bottom - top) * direction, Math.Clamp(left, 0, _width), Math.Clamp(right, 0, _width));
        }
    }

    void Row(int start, float height, float left, float right)
    {
        var column = (int)left;
        if (right <= column + 1)
        {
            Step(column, height, (left + right) / 2);
            return;
        }
        var heightPerPixel = height / (right - left);
        for (; column < right; column++)
        {
            float from = Math.Max(left, column), to = Math.Min(right, column + 1);
            Step(column, (to - from) * heightPerPixel, (from + to) / 2);
        }

        void Step(int at, float part, float middle)
        {
            var beyond = part * (middle - at);
            _steps[start + at] += part - beyond;
            _steps[start + at + 1] += beyond;
        }
    }

    void AddUp()
    {
        for (var y = 0; y < _height; y++)
        {
            var steps = _steps.AsSpan(y * (_width + 2), _width);
            var row = Coverage.AsSpan(y * _width, _width);
            float sum = 0;
            for (var x = 0; x < steps.Length; x++)
            {
                sum += steps[x];
                row[x] = (byte)(Math.Min(1, Math.Abs(sum)) * 255 + 0.5f);
            }
        }
    }
}
