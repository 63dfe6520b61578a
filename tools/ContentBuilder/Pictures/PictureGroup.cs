using System.Collections.Concurrent;
using System.Globalization;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>Pictures that lie on pages of their own: those of one folder.</summary>
internal sealed class PictureGroup(string name, IReadOnlyList<PictureSource> pictures)
{
    /// <summary>Raise it when unchanged sources come out differently.</summary>
    const int Version = 2;

    const int LargestPage = 2048;

    /// <summary>Repeated pixels around each picture, and the step of its place: so the first two mipmaps mix no neighbours.</summary>
    const int Margin = 4;

    /// <summary>Larger pictures stand alone: scenery, which is loaded and dropped as a whole.</summary>
    const int LargestShared = 1100 * 1100;

    public string Name => name;

    /// <summary>Equal keys give equal pages.</summary>
    public string Key { get; } = ContentHash.Of(string.Join('\n', pictures.Select(p => p.Address + ' ' + p.Key).Prepend(Version.ToString(CultureInfo.InvariantCulture))));

    /// <summary>Draws and packs everything. Null when a picture has a fault.</summary>
    public IReadOnlyList<CatalogEntry>? Build(OutputFolder output, Faults faults)
    {
        var drawn = new ConcurrentBag<(PictureSource Source, Picture Picture)>();
        Parallel.ForEach(pictures, source => faults.Catch(source.File, source.Line, () => drawn.Add((source, source.Draw()))));
        if (drawn.Count < pictures.Count) return null;

        var entries = new List<CatalogEntry>();
        // The order decides the pages, so it must not depend on which thread was first.
        var sorted = drawn.OrderByDescending(d => d.Picture.Height).ThenBy(d => d.Source.Address, StringComparer.Ordinal).ToList();
        foreach (var (source, picture) in sorted.Where(d => IsLarge(d.Picture)))
            WritePage(source.Address, new Page(picture.Width, picture.Height), [(source, picture, 0, 0)]);
        var waiting = sorted.Where(d => !IsLarge(d.Picture)).ToList();
        for (var number = 1; waiting.Count > 0; number++)
        {
            var width = PageWidth(waiting.Select(d => d.Picture));
            var packer = new Packer(width / Margin, LargestPage / Margin);
            var placed = new List<(PictureSource, Picture, int, int)>();
            var rest = new List<(PictureSource, Picture)>();
            foreach (var (source, picture) in waiting)
            {
                if (packer.TryPlace(Cells(picture.Width), Cells(picture.Height), out var x, out var y))
                    placed.Add((source, picture, x * Margin + Margin, y * Margin + Margin));
                else rest.Add((source, picture));
            }
            WritePage($"{name} {number}", new Page(width, packer.UsedHeight * Margin), placed);
            waiting = rest;
        }
        return entries;

        void WritePage(string title, Page page, List<(PictureSource Source, Picture Picture, int X, int Y)> placed)
        {
            foreach (var (_, picture, x, y) in placed) page.Put(picture, x, y, Margin);
            var bytes = PageFile.Pack(page);
            var file = output.Write(bytes, "page");
            entries.Add(new CatalogEntry(file, "page", file, bytes.Length, $"{page.Width} {page.Height} {title}"));
            foreach (var (source, picture, x, y) in placed)
            {
                var place = new SpritePlace(new PixelRect(x, y, picture.Width, picture.Height), picture.Size, picture.Border);
                entries.Add(new CatalogEntry(source.Address, "sprite", file, bytes.Length, place.ToString()));
            }
        }
    }

    static bool IsLarge(Picture picture) =>
        picture.Width * picture.Height > LargestShared || Math.Max(picture.Width, picture.Height) > LargestPage - 2 * Margin;

    static int Cells(int pixels) => (pixels + 2 * Margin + Margin - 1) / Margin;

    static int PageWidth(IEnumerable<Picture> pictures)
    {
        long area = 0;
        var widest = 0;
        foreach (var picture in pictures)
        {
            area += (long)Cells(picture.Width) * Cells(picture.Height) * Margin * Margin;
            widest = Math.Max(widest, Cells(picture.Width) * Margin);
        }
        var width = 128;
        while (width < LargestPage && (width < widest || (long)width * width < area)) width *= 2;
        return width;
    }
}
