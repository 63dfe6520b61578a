namespace Tarnmere.Engine.Drawing;

/// <summary>
/// Pixels on the graphics card, multiplied by their opacity, first row at the top. Without a window it is only a size.
/// Made by <see cref="IGraphics"/>; its creator disposes of it.
/// </summary>
public sealed class Texture(IGraphics graphics, int width, int height, uint handle) : IDisposable
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>The backend's own number; 0 after release and without a window.</summary>
    public uint Handle { get; private set; } = handle;

    /// <summary>Whether nothing shines through any of its pixels. Only said of large pictures that have a texture of their own.</summary>
    public bool IsOpaque { get; set; }

    internal bool HasMipmaps { get; init; }

    public bool IsReleased { get; private set; }

    /// <summary>For the log and for people who look for what fills the memory.</summary>
    public string Name { get; set; } = "";

    public void Dispose()
    {
        if (IsReleased) return;
        IsReleased = true;
        graphics.Release(this);
        Handle = 0;
    }
}

/// <summary>A picture: a part of a texture with the size it has on the canvas.</summary>
public sealed class Sprite(Texture texture, int x, int y, int width, int height, Vector2 size, Edges border = default)
{
    public string Name { get; init; } = "";
    public Texture Texture { get; } = texture;

    /// <summary>Pixels in the texture, from its upper left corner.</summary>
    public int X { get; } = x;
    public int Y { get; } = y;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Native size in canvas units.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>Margins that keep their width when the picture is stretched, in canvas units; all 0 for a plain picture.</summary>
    public Edges Border { get; } = border;

    /// <summary>Texture coordinates: left and top, right and bottom.</summary>
    public Vector4 Uv { get; } = new(
        (float)x / texture.Width, (float)y / texture.Height, (float)(x + width) / texture.Width, (float)(y + height) / texture.Height);
}
