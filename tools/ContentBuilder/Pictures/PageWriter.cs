using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>Packs pictures into atlas pages and writes the pages.</summary>
internal sealed class PageWriter(string name, OutputFolder output)
{
    const int LargestPage = 2048, HeightStep = 64;

    /// <summary>Padding around each picture and alignment of its position, so that the first two mipmaps mix no neighbours.</summary>
    const int Margin = 4;

    /// <summary>Larger pictures stand alone: few are shown at a time, and the others need not wait for them.</summary>
    const int LargestShared = 700 * 700;

    /// <summary>Empty pixels kept at the edge of a picture that stands alone, so that its smaller mipmaps have some too.</summary>
    const int EmptyEdge = 8;

    readonly record struct Placed(string Address, Picture Picture, int X, int Y);

    readonly List<CatalogEntry> _entries = [];

    /// <summary>Pages and pictures written so far.</summary>
    public IReadOnlyList<CatalogEntry> Entries => _entries;

    public void Write(IReadOnlyList<(string Address, Picture Picture)> pictures)
    {
        foreach (var (address, picture) in pictures)
            if (IsLarge(picture)) WriteAlone(address, picture);
        var waiting = pictures.Where(p => !IsLarge(p.Picture)).ToList();
        for (var number = 1; waiting.Count > 0; number++) waiting = WriteTogether(waiting, number);
    }

    /// <summary>Completes each page's entry with the fewest pixels per canvas unit among its pictures.</summary>
    public static IEnumerable<CatalogEntry> AddDensities(IReadOnlyCollection<CatalogEntry> entries)
    {
        var places = entries.Where(e => e.Kind == "sprite").ToLookup(e => e.File, e => SpritePlace.Parse(e.Details));
        return entries.Select(e => e.Kind != "page" ? e : e with
        {
            Details = (PageDetails.Parse(e.Details) with { Density = MathF.Round(places[e.File].Min(p => p.Area.Width / p.Size.X), 2) }).ToString(),
        });
    }

    /// <summary>Fills one page and returns what did not fit.</summary>
    List<(string, Picture)> WriteTogether(List<(string, Picture)> pictures, int number)
    {
        var width = PageWidth(pictures.Select(p => p.Item2));
        // The packer spreads over all the room that it is given, so the page grows only until everything fits.
        for (var room = HeightStep; ; room += HeightStep)
        {
            var packer = new Packer(width / Margin, room / Margin);
            var placed = new List<Placed>();
            var rest = new List<(string, Picture)>();
            foreach (var (address, picture) in pictures)
            {
                if (packer.TryPlace(Cells(picture.Width), Cells(picture.Height), out var x, out var y))
                    placed.Add(new Placed(address, picture, (x + 1) * Margin, (y + 1) * Margin));
                else rest.Add((address, picture));
            }
            if (rest.Count > 0 && room < LargestPage) continue;

            var height = packer.UsedHeight * Margin;
            var page = new Page(width, height, new byte[width * height * 4]);
            foreach (var p in placed) page.Put(p.Picture, p.X, p.Y, Margin);
            WritePage($"{name} {number}", page, placed);
            return rest;
        }
    }

    /// <summary>
    /// Beyond its edge a texture repeats its last pixels. So the empty edges of a picture need not be stored: it reaches
    /// out of its page, where those pixels are empty.
    /// </summary>
    void WriteAlone(string address, Picture picture)
    {
        var drawn = picture.DrawnArea;
        int left = Math.Max(0, drawn.X - EmptyEdge), top = Math.Max(0, drawn.Y - EmptyEdge);
        int right = Math.Min(picture.Width, drawn.X + drawn.Width + EmptyEdge), bottom = Math.Min(picture.Height, drawn.Y + drawn.Height + EmptyEdge);
        var stored = picture.Crop(new PixelRect(left, top, Math.Max(1, right - left), Math.Max(1, bottom - top)));
        WritePage(address, new Page(stored.Width, stored.Height, stored.Pixels), [new Placed(address, picture, -left, -top)]);
    }

    void WritePage(string title, Page page, IReadOnlyList<Placed> placed)
    {
        var bytes = PageFile.Pack(page);
        var file = output.Write(bytes);
        _entries.Add(new CatalogEntry(file, "page", file, bytes.Length, new PageDetails(page.Width, page.Height, title).ToString()));
        foreach (var (address, picture, x, y) in placed)
        {
            var place = new SpritePlace(new PixelRect(x, y, picture.Width, picture.Height), picture.Size, picture.Border);
            _entries.Add(new CatalogEntry(address, "sprite", file, bytes.Length, place.ToString()));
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
