using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Svg.Skia;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>
/// A picture put together from layers, the first one at the back. A layer is an illustration by name, another drawing
/// by its address below "Assets/AddressableAsset/" ("Common/Kit/bow.png"), or a shape: @disc, @mat (a coaster), @glow.
/// </summary>
/// <remarks>Neighbouring illustrations share one rim. Other drawings have theirs already unless they say rim=1, and a coaster has its own.</remarks>
internal sealed class Recipe(IReadOnlyList<Layer> layers)
{
    /// <summary>Illustrations are 128 units wide; their rim needs these units around them.</summary>
    const float Frame = 128, Around = 8, Whole = Frame + 2 * Around, RimWidth = 2.5f;

    public static Recipe Parse(string text) => new([.. text.Split(" + ").Select(Layer.Parse)]);

    /// <summary>The illustrations and addresses that it uses.</summary>
    public IEnumerable<string> Drawings => layers.Where(l => l.Name[0] != '@').Select(l => l.Drawing);

    /// <param name="size">Width and height of the picture in canvas units, rim included.</param>
    /// <param name="fill">Part of the picture that its longer side fills at least; 0 leaves it as it is drawn.</param>
    /// <param name="rim">Colour of the rims; null for a picture without.</param>
    /// <param name="drawings">Finds the SVG text of an illustration or an address.</param>
    public Picture Draw(float size, float fill, Color? rim, Func<string, string?> drawings)
    {
        var pixels = (int)MathF.Ceiling(size * SvgRaster.Scale);
        var pixelsPerUnit = pixels / Whole;
        var picture = new byte[pixels * pixels * 4];
        var groups = Groups(drawings).ToArray();
        var view = (fill > 0 ? Enlarge(groups, fill) : SKMatrix.Identity).PostConcat(SKMatrix.CreateScale(pixelsPerUnit, pixelsPerUnit));
        foreach (var (drawing, hasRim) in groups)
        {
            var group = SvgRaster.Draw(drawing, pixels, pixels, view);
            if (rim is { } color && hasRim) new Rim(pixels, pixels, pixelsPerUnit).Draw(group, color, size * Frame / Whole);
            Lay(group, picture);
            drawing.Dispose();
        }
        return new Picture(pixels, pixels, picture, new Vector2(size), default);
    }

    /// <summary>The layers that are drawn together, since they share a rim.</summary>
    IEnumerable<(SKSvg Drawing, bool HasRim)> Groups(Func<string, string?> drawings)
    {
        for (var i = 0; i < layers.Count;)
        {
            var first = layers[i];
            var body = "";
            do body += Body(layers[i], $"layer{i}_", drawings);
            while (++i < layers.Count && SharesRim(first) && SharesRim(layers[i]));
            yield return (SvgRaster.Parse(Svg(body)), !first.HasOwnRim && first.Name != "@glow");
        }
    }

    /// <summary>Moves what is drawn into the middle and enlarges it. A draft with a pixel for each unit tells by how much.</summary>
    static SKMatrix Enlarge(IEnumerable<(SKSvg Drawing, bool HasRim)> groups, float fill)
    {
        var draft = new byte[(int)Whole * (int)Whole * 4];
        foreach (var (drawing, _) in groups) Lay(SvgRaster.Draw(drawing, (int)Whole, (int)Whole, SKMatrix.Identity), draft);
        var drawn = new Picture((int)Whole, (int)Whole, draft, new Vector2(Whole), default).DrawnArea;
        if (drawn.Width == 0) return SKMatrix.Identity;
        var zoom = Math.Max(1, fill * Whole / (Math.Max(drawn.Width, drawn.Height) + 2 * RimWidth));
        return SKMatrix.CreateTranslation(-drawn.X - drawn.Width / 2f, -drawn.Y - drawn.Height / 2f)
            .PostConcat(SKMatrix.CreateScale(zoom, zoom)).PostConcat(SKMatrix.CreateTranslation(Whole / 2, Whole / 2));
    }

    static bool SharesRim(Layer layer) => !layer.HasOwnRim && layer.Name is not ("@mat" or "@glow");

    static string Svg(string body) => string.Create(CultureInfo.InvariantCulture, $"""
        <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{Whole}" height="{Whole}">
        <g transform="translate({Around} {Around})">{body}</g></svg>
        """);

    static string Body(Layer layer, string id, Func<string, string?> drawings)
    {
        switch (layer.Name)
        {
            case "@disc":
                return layer.Place($"""<circle cx="64" cy="64" r="62" fill="{layer.Color}"/>""", Frame, Frame, id);
            case "@mat":
                return layer.Place($"""<circle cx="64" cy="64" r="58" fill="{layer.Color}"/>"""
                    + """<circle cx="64" cy="64" r="51.5" fill="none" stroke="#fff" stroke-opacity="0.6" stroke-width="3.5"/>""", Frame, Frame, id);
            case "@glow":
                return $"""
                    <radialGradient id="{id}glow"><stop offset="0" stop-color="#fffde8"/><stop offset="0.45" stop-color="{layer.Color}" stop-opacity="0.85"/>
                    <stop offset="1" stop-color="{layer.Color}" stop-opacity="0"/></radialGradient><circle cx="64" cy="64" r="72" fill="url(#{id}glow)"/>
                    """;
        }
        var svg = drawings(layer.Drawing) ?? throw new ContentFault(0, layer.IsIllustration
            ? $"there is no illustration \"{layer.Name}\"."
            : $"there is no drawing at {layer.Drawing}.");
        var size = SvgRaster.SizeOf(svg);
        if (layer.IsInAir) svg = Forms.WithoutGround(svg);
        return layer.Place(layer.Recolour(svg[svg.IndexOf("<svg", StringComparison.Ordinal)..]), size.X, size.Y, id);
    }

    static void Lay(byte[] upper, byte[] lower)
    {
        for (var i = 0; i < lower.Length; i += 4)
        {
            var rest = 255 - upper[i + 3];
            for (var c = 0; c < 4; c++) lower[i + c] = (byte)Math.Min(255, upper[i + c] + (lower[i + c] * rest + 127) / 255);
        }
    }
}
