using Raylib_cs;
using Tarnmere.Engine.Backends.Raylib;
using Tarnmere.Engine.Storage;
using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Bench;

/// <summary>A screen as full as the merge scene, drawn by the engine or by a bare loop.</summary>
static class FullScreen
{
    const int Width = 600, Height = 1000;
    const int Pictures = 300;
    const int AtlasSize = 2048, PictureSize = 208;
    const int PicturesInRow = AtlasSize / PictureSize;

    /// <summary>Places on the canvas: a backdrop, then cells with an item on each.</summary>
    static IEnumerable<(Vector2 Place, Vector2 Size, int Picture)> Places()
    {
        yield return (Vector2.Zero, new Vector2(768, 1280), 0);
        for (var i = 1; i < Pictures; i++)
        {
            var cell = (i - 1) / 2;
            var place = new Vector2(cell % 10 * 72 - 324, 540 - cell / 10 * 76);
            yield return (place, new Vector2(i % 2 == 1 ? 104 : 88), i % 60);
        }
    }

    public static Host OpenWindow(SaveFolder? saves = null) => Fill(new Host(
        new RaylibBackend(new WindowOptions("Tarnmere is measured", (Width, Height), IsSilent: true, IsPaced: false)), new SystemClock(), seed: 1)
    {
        Saves = saves ?? new SaveFolder(new MemoryDisk()),
    });

    public static Host Fill(Host host)
    {
        var atlas = host.Backend.Graphics.Create(AtlasSize, AtlasSize, Pixels(), mipmaps: true);
        foreach (var (place, size, picture) in Places())
        {
            var sprite = new Sprite(atlas, picture % PicturesInRow * PictureSize, picture / PicturesInRow * PictureSize, PictureSize, PictureSize, size);
            new Node("picture", host.Root) { Size = size, Position = place }.Add(new Engine.Interface.Image { Picture = sprite });
        }
        return host;
    }

    /// <summary>Seconds of a frame that only draws as many textured rectangles of the same sizes.</summary>
    public static unsafe double MeasureBareFrame(Func<Action, double> measure)
    {
        Rl.SetTraceLogLevel(TraceLogLevel.Warning);
        Rl.SetConfigFlags(ConfigFlags.ResizableWindow);
        Rl.InitWindow(Width, Height, "Tarnmere is measured");
        Texture2D atlas;
        fixed (byte* pixels = Pixels())
            atlas = Rl.LoadTextureFromImage(new Raylib_cs.Image { Data = pixels, Width = AtlasSize, Height = AtlasSize, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
        Rl.GenTextureMipmaps(ref atlas);
        Rl.SetTextureFilter(atlas, TextureFilter.Trilinear);
        var rectangles = Places().Select(p => (
            From: new Rectangle(p.Picture % PicturesInRow * PictureSize, p.Picture / PicturesInRow * PictureSize, PictureSize, PictureSize),
            To: ToPixels(p.Place, p.Size))).ToArray();

        var seconds = measure(() =>
        {
            Rl.BeginDrawing();
            Rl.ClearBackground(Raylib_cs.Color.Black);
            foreach (var (from, to) in rectangles) Rl.DrawTexturePro(atlas, from, to, Vector2.Zero, 0, Raylib_cs.Color.White);
            Rl.EndDrawing();
        });
        Rl.UnloadTexture(atlas);
        Rl.CloseWindow();
        return seconds;
    }

    static Rectangle ToPixels(Vector2 place, Vector2 size)
    {
        const float scale = Width / Canvas.ReferenceWidth;
        return new Rectangle(Width / 2f + (place.X - size.X / 2) * scale, Height / 2f - (place.Y + size.Y / 2) * scale, size.X * scale, size.Y * scale);
    }

    /// <summary>Discs with soft edges, as illustrations have them.</summary>
    static byte[] Pixels()
    {
        var pixels = new byte[AtlasSize * AtlasSize * 4];
        for (var y = 0; y < AtlasSize; y++)
        for (var x = 0; x < AtlasSize; x++)
        {
            var fromCentre = Vector2.Distance(new Vector2(x % PictureSize, y % PictureSize), new Vector2(PictureSize / 2f));
            var opacity = (byte)(Math.Clamp(PictureSize / 2f - fromCentre, 0, 1) * 255);
            pixels.AsSpan((y * AtlasSize + x) * 4, 4).Fill(opacity);
        }
        return pixels;
    }
}
