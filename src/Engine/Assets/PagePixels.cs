using System.Buffers;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Assets;

/// <summary>A page's pixels with their mipmaps on their way to the graphics card. They lie outside the managed heap, which would keep their room for long.</summary>
internal sealed unsafe class PagePixels : MemoryManager<byte>
{
    /// <summary>The opacity is the highest byte of a pixel: those up to this one let something through.</summary>
    const uint LastClear = 0xFEFFFFFF;

    /// <summary>Rows that are inflated at a time when the full size is not kept. An even number.</summary>
    const int StripRows = 8;

    readonly PageDetails _page;
    readonly bool _isHalved, _isOpaque;
    readonly int _length;
    byte* _pixels;

    /// <param name="path">The file of deflated pixels; empty for a texture that is only a size.</param>
    /// <param name="isHalved">Keeps only the mipmaps.</param>
    public PagePixels(PageDetails page, string path, bool isHalved)
    {
        (_page, _isHalved) = (page, isHalved);
        (Width, Height) = isHalved ? (page.Width / 2, page.Height / 2) : (page.Width, page.Height);
        if (path == "") return;
        using var stream = new ZLibStream(File.OpenRead(path), CompressionMode.Decompress);
        _length = Mipmaps.Length(Width, Height);
        _pixels = (byte*)NativeMemory.Alloc((nuint)_length);
        var largest = new Span<uint>(_pixels, Width * Height);
        try
        {
            if (isHalved) ReadHalved(stream, largest);
            else stream.ReadExactly(MemoryMarshal.AsBytes(largest));
        }
        catch
        {
            Dispose(disposing: true);
            throw;
        }
        Mipmaps.Make(GetSpan(), Width, Height);
        _isOpaque = !largest.ContainsAnyInRange(0u, LastClear);
    }

    /// <summary>The largest size that is kept.</summary>
    public int Width { get; }
    public int Height { get; }

    /// <summary>Completes the texture that was made of these pixels, and returns it.</summary>
    public Texture Describe(Texture texture)
    {
        (texture.Name, texture.IsOpaque) = (_page.Name, _isOpaque);
        if (_isHalved) texture.MarkAsHalfOf(_page.Width, _page.Height);
        return texture;
    }

    public override Span<byte> GetSpan() => new(_pixels, _length);
    public override MemoryHandle Pin(int elementIndex = 0) => new(_pixels + elementIndex);
    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(_pixels);
        _pixels = null;
    }

    void ReadHalved(Stream stream, Span<uint> halved)
    {
        var buffer = ArrayPool<uint>.Shared.Rent(_page.Width * StripRows);
        for (var y = 0; y < Height; y += StripRows / 2)
        {
            var strip = buffer.AsSpan(0, _page.Width * Math.Min(StripRows, (Height - y) * 2));
            stream.ReadExactly(MemoryMarshal.AsBytes(strip));
            Mipmaps.Halve(strip, _page.Width, halved[(y * Width)..]);
        }
        ArrayPool<uint>.Shared.Return(buffer);
    }
}
