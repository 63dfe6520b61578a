namespace Tarnmere.Engine.Tweens;

/// <summary>Moves through points at constant speed: the ease applies to the whole path, not to each segment.</summary>
sealed class PathTween : ValueTween
{
    readonly Vector2[] _points;
    readonly int _segments;

    // The vertices of the flattened path relative to its start, and the distance along the path to each.
    Vector2[] _corners = [];
    float[] _distances = [];

    /// <param name="segments">Line segments between two points; 1 leaves the corners as they are.</param>
    public PathTween(Node node, Channel place, ReadOnlySpan<Vector2> points, float seconds, int segments)
        : base(node, node, place, new Vector4(points[^1], 0, 0), seconds) =>
        (_points, _segments) = (points.ToArray(), Math.Max(1, segments));

    private protected override void Prepare(Vector4 from)
    {
        var start = new Vector2(from.X, from.Y);
        // A list of points may begin where the node already stands.
        var first = _points.Length > 1 && Vector2.DistanceSquared(_points[0], start) < 1e-6f ? 1 : 0;
        var legs = _points.Length - first;
        Vector2 Point(int i) => i < 0 ? 2 * start - Point(1) : i == 0 ? start : i <= legs ? _points[first + i - 1] : 2 * Point(legs) - Point(legs - 1);

        _corners = new Vector2[legs * _segments + 1];
        _distances = new float[_corners.Length];
        for (var i = 1; i < _corners.Length; i++)
        {
            int leg = (i - 1) / _segments, piece = (i - 1) % _segments + 1;
            var corner = piece == _segments
                ? Point(leg + 1)
                : Between(Point(leg - 1), Point(leg), Point(leg + 1), Point(leg + 2), (float)piece / _segments);
            _corners[i] = corner - start;
            _distances[i] = _distances[i - 1] + Vector2.Distance(_corners[i], _corners[i - 1]);
        }
    }

    private protected override Vector4 Offset(float progress, Vector4 way)
    {
        if (progress == 1) return way;
        var distance = progress * _distances[^1];
        var i = 1;
        while (i < _distances.Length - 1 && _distances[i] < distance) i++;
        var length = _distances[i] - _distances[i - 1];
        // An ease that overshoots extrapolates before the start or past the end.
        var at = length > 0 ? Vector2.Lerp(_corners[i - 1], _corners[i], (distance - _distances[i - 1]) / length) : _corners[i];
        return new Vector4(at, 0, 0);
    }

    /// <summary>A Catmull-Rom spline from b to c.</summary>
    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3);
    }
}
