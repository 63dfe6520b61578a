using Tarnmere.Engine.Backends.Native;

namespace Tarnmere.Bench;

/// <summary>A screen as full as the merge scene.</summary>
static class FullScreen
{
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

    /// <summary>Its frames do not wait for each other.</summary>
    public static NativeBackend NewWindow() => new(new WindowOptions("Tarnmere is measured", (600, 1000), IsSilent: true, IsPaced: false));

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
