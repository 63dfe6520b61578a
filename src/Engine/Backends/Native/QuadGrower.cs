namespace Tarnmere.Engine.Backends.Native;

/// <summary>Moves the corners of quads outwards, so that a shader can draw around a picture that fills its quad.</summary>
internal sealed class QuadGrower
{
    Vertex[] _grown = [];

    /// <param name="margin">In canvas units at the picture's own size; textures have two pixels to each.</param>
    public ReadOnlySpan<Vertex> Grow(ReadOnlySpan<Vertex> corners, float margin, Texture texture)
    {
        if (_grown.Length < corners.Length) _grown = new Vertex[corners.Length];
        var reach = new Vector2(2 * margin / texture.Width, 2 * margin / texture.Height);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var (a, b, d) = (corners[i], corners[i + 1], corners[i + 3]);
            // Parts of the quad's width and height. A quad without either has nothing to draw around.
            var across = b.U == a.U ? 0 : reach.X / Math.Abs(b.U - a.U);
            var down = d.V == a.V ? 0 : reach.Y / Math.Abs(d.V - a.V);
            for (var corner = 0; corner < 4; corner++)
            {
                var right = corner is 1 or 2 ? across : -across;
                var lower = corner >= 2 ? down : -down;
                var v = corners[i + corner];
                _grown[i + corner] = new Vertex(
                    v.X + (b.X - a.X) * right + (d.X - a.X) * lower, v.Y + (b.Y - a.Y) * right + (d.Y - a.Y) * lower,
                    v.U + (b.U - a.U) * right + (d.U - a.U) * lower, v.V + (b.V - a.V) * right + (d.V - a.V) * lower, v.Color);
            }
        }
        return _grown.AsSpan(0, corners.Length);
    }
}
