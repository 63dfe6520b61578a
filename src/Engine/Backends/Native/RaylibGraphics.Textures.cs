using Raylib_cs;

namespace Tarnmere.Engine.Backends.Native;

internal sealed unsafe partial class RaylibGraphics
{
    /// <summary>Written to since their mipmaps were made. They are renewed when the texture is next drawn: many icons may arrive in one frame.</summary>
    readonly HashSet<Texture> _staleMipmaps = [];

    /// <summary>
    /// A processor that draws has a third less to do when it takes each pixel from one size of the picture and not from two.
    /// It leans to the larger size, by hundredths of a step: a little too sharp is better than blurred.
    /// </summary>
    static int SmallFilter => LibraryLog.DrawsInSoftware ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR;
    const int SoftwareBias = -20;

    readonly uint _source = Rlgl.LoadFramebuffer(), _destination = Rlgl.LoadFramebuffer();

    // The driver of a graphics card uploads in the background by itself.
    readonly UploadThread? _uploads = LibraryLog.DrawsInSoftware ? UploadThread.Start() : null;

    public bool CanCopy => true;

    // With one size for each pixel the choice falls half a step from either, less the bias.
    public float FullSizeBelow { get; } = LibraryLog.DrawsInSoftware ? MathF.Pow(2, 0.5f - SoftwareBias / 100f) : 2;

    public Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps)
    {
        var hasMipmaps = mipmaps && pixels.Length > width * height * 4 && pixels.Length == Mipmaps.Length(width, height);
        if (pixels.Length != 0 && pixels.Length != width * height * 4 && !hasMipmaps)
            throw new ArgumentException($"{width} x {height} pixels take {width * height * 4} bytes, not {pixels.Length}.");
        uint handle;
        fixed (byte* first = pixels) handle = Rlgl.LoadTexture(first, width, height, Format, hasMipmaps ? Mipmaps.Count(width, height) : 1);
        if (handle == 0) throw new InvalidOperationException($"The graphics card refuses a texture of {width} x {height} pixels.");
        var texture = SetUp(handle, width, height, mipmaps);
        if (pixels.Length == 0) Clear(texture);
        if (mipmaps && !hasMipmaps) RenewMipmaps(handle, width, height);
        _texture = uint.MaxValue;
        return texture;
    }

    public Task<Texture>? CreateLater(int width, int height, ReadOnlyMemory<byte> pixels) =>
        _uploads?.Upload(width, height, pixels, handle => SetUp(handle, width, height, mipmaps: pixels.Length > width * height * 4));

    /// <summary>Also runs on the upload thread, so it touches no field.</summary>
    Texture SetUp(uint handle, int width, int height, bool mipmaps)
    {
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MIN_FILTER, mipmaps ? SmallFilter : Rlgl.TEXTURE_FILTER_LINEAR);
        if (mipmaps && LibraryLog.DrawsInSoftware) Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, SoftwareBias);
        return new Texture(this, width, height, handle) { HasMipmaps = mipmaps };
    }

    /// <summary>A texture made without pixels holds whatever lay in the memory.</summary>
    /// <remarks>
    /// Not through a framebuffer: Mesa's software renderer may go on taking a texture that was once a target for being drawn into,
    /// and then waits for all drawing so far whenever that texture is used.
    /// </remarks>
    static void Clear(Texture texture)
    {
        const int stripBytes = 64 * 1024;
        var rows = Math.Max(1, stripBytes / (texture.Width * 4));
        fixed (byte* zeros = new byte[texture.Width * 4 * rows])
            for (var y = 0; y < texture.Height; y += rows)
                Rlgl.UpdateTexture(texture.Handle, 0, y, texture.Width, Math.Min(rows, texture.Height - y), Format, zeros);
    }

    public void Write(Texture texture, PixelRect area, ReadOnlySpan<byte> pixels)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        if (pixels.Length != area.Width * area.Height * 4)
            throw new ArgumentException($"{area.Width} x {area.Height} pixels take {area.Width * area.Height * 4} bytes, not {pixels.Length}.");
        fixed (byte* first = pixels) Rlgl.UpdateTexture(texture.Handle, area.X, area.Y, area.Width, area.Height, Format, first);
        if (texture.HasMipmaps) _staleMipmaps.Add(texture);
        _texture = uint.MaxValue;
    }

    public void Copy(Texture from, PixelRect area, Texture to, int x, int y)
    {
        if (from.IsHalved) throw new InvalidOperationException($"\"{from.Name}\" is loaded at half its size; call KeepFullSize before loading it.");
        Attach(_source, from.Handle);
        Attach(_destination, to.Handle);
        Rlgl.BindFramebuffer(Interop.ReadFramebuffer, _source);
        Rlgl.BindFramebuffer(Interop.DrawFramebuffer, _destination);
        Blit(area.X, area.Y, area.X + area.Width, area.Y + area.Height, x, y, x + area.Width, y + area.Height);
        if (to.HasMipmaps) _staleMipmaps.Add(to);
    }

    public Texture Capture(PixelRect area)
    {
        var texture = Create(area.Width, area.Height, default, mipmaps: false);
        if (LibraryLog.DrawsInSoftware) CopyRows(area, texture);
        else CopyFromWindow(area, texture);
        return texture;
    }

    /// <summary>A software renderer has the window's pixels in memory, and would first compile a shader for a blit.</summary>
    void CopyRows(PixelRect area, Texture to)
    {
        const int rgba = 0x1908, unsignedByte = 0x1401;
        var readPixels = (delegate* unmanaged<int, int, int, int, int, int, byte*, void>)SDL.SDL3.SDL_GL_GetProcAddress("glReadPixels");
        Rlgl.BindFramebuffer(Interop.ReadFramebuffer, 0);
        fixed (byte* row = new byte[area.Width * 4])
            for (var y = 0; y < area.Height; y++)
            {
                // The first row of the window is its bottom.
                readPixels(area.X, _windowHeight - 1 - area.Y - y, area.Width, 1, rgba, unsignedByte, row);
                Rlgl.UpdateTexture(to.Handle, 0, y, area.Width, 1, Format, row);
            }
        DrawIntoWindow();
    }

    void CopyFromWindow(PixelRect area, Texture to)
    {
        Attach(_destination, to.Handle);
        Rlgl.BindFramebuffer(Interop.ReadFramebuffer, 0);
        Rlgl.BindFramebuffer(Interop.DrawFramebuffer, _destination);
        // Upside down: the first row of the window is its bottom.
        var bottom = _windowHeight - area.Y - area.Height;
        Blit(area.X, bottom, area.X + area.Width, bottom + area.Height, 0, area.Height, area.Width, 0);
    }

    void Blit(int left, int top, int right, int bottom, int toLeft, int toTop, int toRight, int toBottom)
    {
        SetClip(null);
        lock (UploadThread.DriverLock) Interop.Blit(left, top, right, bottom, toLeft, toTop, toRight, toBottom, Interop.ColorBuffer);
        DrawIntoWindow();
    }

    public byte[] Read(Texture texture)
    {
        var pixels = new byte[texture.Width * texture.Height * 4];
        var read = Rlgl.ReadTexturePixels(texture.Handle, texture.Width, texture.Height, Format);
        if (read == null) throw new InvalidOperationException($"The graphics card does not give back the texture \"{texture.Name}\".");
        new ReadOnlySpan<byte>(read, pixels.Length).CopyTo(pixels);
        Raylib_cs.Raylib.MemFree(read);
        _texture = uint.MaxValue;
        return pixels;
    }

    public void Release(Texture texture)
    {
        _staleMipmaps.Remove(texture);
        Rlgl.UnloadTexture(texture.Handle);
        _texture = uint.MaxValue;
    }

    void RenewMipmapsOf(in Batch batch)
    {
        if (_staleMipmaps.Remove(batch.Texture)) RenewMipmaps(batch.Texture.Handle, batch.Texture.Width, batch.Texture.Height);
        if (batch.Material is not { } material) return;
        foreach (var texture in material.Textures)
            if (texture != null && _staleMipmaps.Remove(texture)) RenewMipmaps(texture.Handle, texture.Width, texture.Height);
    }

    void RenewMipmaps(uint handle, int width, int height)
    {
        int levels;
        lock (UploadThread.DriverLock) Rlgl.GenTextureMipmaps(handle, width, height, Format, &levels);
        _texture = uint.MaxValue;
    }

    static void Attach(uint frame, uint texture) =>
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);

    static void DrawIntoWindow() => Rlgl.EnableFramebuffer(0);
}
