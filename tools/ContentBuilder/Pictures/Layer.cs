using System.Globalization;
using System.Text.RegularExpressions;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>
/// One layer of a recipe: a name, then options. Places and sizes are percent of the picture.
/// <code>
/// s size (100)       x, y centre (50)     r rotation in degrees    f=1 mirrored    o opacity in percent
/// h hue shift        t one hue for all colours, greys too    c saturation in percent    l lightness, -100 to 100
/// a, b hues of back and belly, for fish and corals           k colour of a shape
/// rim=1 a drawing of our own gets the rim, as an illustration does
/// flat=1 the rim alone, without shadow, light edge and shaded foot; the first layer under a rim decides
/// </code>
/// </summary>
internal sealed partial record Layer(string Name)
{
    static readonly HashSet<string> Numbers = ["s", "x", "y", "r", "f", "o", "h", "t", "c", "l", "a", "b", "rim", "flat"];

    readonly Dictionary<string, double> _numbers = [];

    public string Color { get; private init; } = "#ffffff";

    /// <summary>A drawing of our own that is taken to have its rim drawn in already.</summary>
    public bool HasOwnRim => Name.Contains('/') && this["rim"] is not > 0;

    public bool IsFlat => this["flat"] is > 0;

    double? this[string option] => _numbers.TryGetValue(option, out var value) ? value : null;

    public static Layer Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) throw new ContentFault(0, "the recipe has an empty layer.");
        var layer = new Layer(words[0]);
        foreach (var word in words.AsSpan(1))
        {
            var (option, value) = word.Split('=') is [var left, var right] ? (left, right) : (word, "");
            if (option == "k" && Colour().IsMatch(value)) layer = layer with { Color = value };
            else if (Numbers.Contains(option) && double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                layer._numbers[option] = number;
            else throw new ContentFault(0, $"the layer {layer.Name} has an option that is not understood: \"{word}\".");
        }
        if (layer["a"].HasValue != layer["b"].HasValue) throw new ContentFault(0, $"the layer {layer.Name} needs both hues, a and b.");
        return layer;
    }

    /// <summary>Places a drawing with a frame of this size in a picture of 128 x 128. What leaves the frame is cut off.</summary>
    public string Place(string body, float width, float height, string id)
    {
        var size = (this["s"] ?? 100) * 1.28 / Math.Max(width, height);
        var (x, y) = ((this["x"] ?? 50) * 1.28, (this["y"] ?? 50) * 1.28);
        var mirror = this["f"] is > 0 ? " scale(-1 1)" : "";
        var opacity = this["o"] is { } o ? string.Create(CultureInfo.InvariantCulture, $" opacity=\"{o / 100}\"") : "";
        return string.Create(CultureInfo.InvariantCulture, $"""
            <g transform="translate({x} {y}) rotate({this["r"] ?? 0}){mirror} scale({size}) translate({-width / 2} {-height / 2})"{opacity}>
            <clipPath id="{id}frame"><rect width="{width}" height="{height}"/></clipPath><g clip-path="url(#{id}frame)">{WithOwnNames(body, id)}</g></g>
            """);
    }

    /// <summary>A circle with so many units as its radius before it is scaled, in a picture of 128 x 128.</summary>
    public string Circle(float radius) => string.Create(CultureInfo.InvariantCulture,
        $"""<circle cx="{(this["x"] ?? 50) * 1.28}" cy="{(this["y"] ?? 50) * 1.28}" r="{radius * (this["s"] ?? 100) / 100}"/>""");

    /// <summary>Changes the drawing's own fills: a tint over the picture would take its whites and shadows along.</summary>
    public string Recolour(string body)
    {
        if (this["a"] is { } back && this["b"] is { } belly) body = RecolourSides(body, back, belly);
        double? shift = this["h"], hue = this["t"], saturation = this["c"], light = this["l"];
        if (shift == null && hue == null && saturation == null && light == null) return body;
        return Hsl.Replace(body, color =>
        {
            var (h, s, l) = color;
            h += shift ?? 0;
            if (hue is { } t) (h, s) = (t, Math.Max(s * 0.9, 0.5));
            if (saturation is { } c) s = Math.Min(1, s * c / 100);
            if (light is { } by) l = Math.Clamp(l + by / 100 * (by > 0 ? 1 - l : l), 0, 1);
            return new Hsl(h, s, l);
        });
    }

    /// <summary>
    /// Cool fills become the back's hue, warm ones the belly's, the greens between stand half-way. Where a drawing has
    /// one side only, or only greys, its darker fills are the back. Whites, near-blacks and the odd ones out stay.
    /// </summary>
    static string RecolourSides(string body, double back, double belly)
    {
        var between = back + (Hsl.Turn(belly - back + 180) - 180) / 2;
        var fills = Hsl.AllIn(body);
        var living = fills.Where(c => c.Saturation >= 0.15 && c.Lightness is > 0.13 and < 0.93).ToList();
        var isGrey = living.Count * 3 < fills.Count;
        var cool = living.Count(c => c.Hue is >= 140 and < 300);
        var hasTwoSides = !isGrey && cool >= 2 && living.Count - cool >= 2;
        var lights = (living.Count > 0 ? living : fills).Select(c => c.Lightness).DefaultIfEmpty(0.5).ToList();
        var middle = isGrey ? 0.72 : (lights.Min() + lights.Max()) / 2;
        return Hsl.Replace(body, color =>
        {
            var (h, s, l) = color;
            if (l <= 0.16 || l >= (isGrey ? 0.97 : 0.93) || (isGrey ? s > 0.7 : s < 0.15)) return null;
            var to = hasTwoSides ? (h is >= 140 and < 300 ? back : h is <= 85 or >= 300 ? belly : between) : l <= middle ? back : belly;
            // A dark yellow would be brown.
            if (Hsl.Turn(to) is >= 25 and <= 75 && l < 0.55) l += 0.2 * (1 - l);
            return new Hsl(to, Math.Max(s, 0.55), l);
        });
    }

    /// <summary>Makes ids unique: gradients of two layers may have the same id.</summary>
    static string WithOwnNames(string body, string id) => Names().Replace(body, m => m.Value + id);

    [GeneratedRegex("""(?<=\bid="|url\(#|href="#)(?=[^"])""")]
    private static partial Regex Names();

    [GeneratedRegex("^#[0-9a-fA-F]{6}$")]
    private static partial Regex Colour();
}
