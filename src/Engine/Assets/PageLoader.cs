using System.Buffers;
using System.Globalization;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Assets;

/// <summary>A texture with many pictures on it. Its file holds deflated pixels.</summary>
internal sealed class PageLoader : IAssetLoader
{
    public string Kind => "page";
    public Type Makes => typeof(Texture);
    public FileReading Reading => FileReading.WithWindow;

    public object Read(AssetSource source)
    {
        var details = source.Details.Split(' ', 3);
        int width = int.Parse(details[0], CultureInfo.InvariantCulture), height = int.Parse(details[1], CultureInfo.InvariantCulture);
        return new Page(width, height, details[2], source.Bytes);
    }

    public async Task<object> Upload(Task<object> reading, IGraphics graphics)
    {
        var page = (Page)await reading.ConfigureAwait(false);
        if (graphics.CreateLater(page.Width, page.Height, page.Memory) is not { } creating) return page;
        using (page) return Describe(await creating.ConfigureAwait(false), page);
    }

    public object Finish(object read, AssetSource source, Host host)
    {
        if (read is Texture uploaded) return uploaded;
        using var page = (Page)read;
        return Describe(host.Backend.Graphics.Create(page.Width, page.Height, page.GetSpan(), mipmaps: true), page);
    }

    static Texture Describe(Texture texture, Page page)
    {
        (texture.Name, texture.IsOpaque) = (page.Name, page.IsOpaque);
        return texture;
    }

    public void Unload(object asset) => ((Texture)asset).Dispose();

    /// <summary>Pixels with their mipmaps on their way to the graphics card. They lie outside the managed heap, which would keep their room for long.</summary>
    sealed unsafe class Page : MemoryManager<byte>
    {
        /// <summary>The opacity is the highest byte of a pixel: those up to this one let something through.</summary>
        const uint LastClear = 0xFEFFFFFF;

        readonly int _length;
        byte* _pixels;

        public Page(int width, int height, string name, ReadOnlyMemory<byte> packed)
        {
            (Width, Height, Name) = (width, height, name);
            if (packed.IsEmpty) return;
            _length = Mipmaps.Length(width, height);
            _pixels = (byte*)NativeMemory.Alloc((nuint)_length);
            var pixels = new Span<byte>(_pixels, _length);
            using var stream = new ZLibStream(Open(packed), CompressionMode.Decompress);
            try { stream.ReadExactly(pixels[..(width * height * 4)]); }
            catch
            {
                Dispose(disposing: true);
                throw;
            }
            Mipmaps.Make(pixels, width, height);
            IsOpaque = !MemoryMarshal.Cast<byte, uint>(pixels)[..(width * height)].ContainsAnyInRange(0u, LastClear);
        }

        public int Width { get; }
        public int Height { get; }
        public string Name { get; }
        public bool IsOpaque { get; }

        public override Span<byte> GetSpan() => new(_pixels, _length);
        public override MemoryHandle Pin(int elementIndex = 0) => new(_pixels + elementIndex);
        public override void Unpin() { }

        protected override void Dispose(bool disposing)
        {
            NativeMemory.Free(_pixels);
            _pixels = null;
        }

        static MemoryStream Open(ReadOnlyMemory<byte> bytes) =>
            MemoryMarshal.TryGetArray(bytes, out var array) ? new MemoryStream(array.Array!, array.Offset, array.Count) : new MemoryStream(bytes.ToArray());
    }
}
