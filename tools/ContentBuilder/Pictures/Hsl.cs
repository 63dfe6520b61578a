using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A colour by hue (0 to 360), saturation and lightness (0 to 1): the space in which pictures are recoloured.</summary>
internal readonly partial record struct Hsl(double Hue, double Saturation, double Lightness)
{
    /// <summary>Applies a change to every colour that is written out in a drawing.</summary>
    public static string Replace(string drawing, Func<Hsl, Hsl> change) =>
        Written().Replace(drawing, m => change(Parse(m.Groups[1].Value)).ToString());

    static Hsl Parse(string digits)
    {
        if (digits.Length == 3) digits = $"{digits[0]}{digits[0]}{digits[1]}{digits[1]}{digits[2]}{digits[2]}";
        var bits = int.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        double r = (bits >> 16) / 255.0, g = (bits >> 8 & 0xFF) / 255.0, b = (bits & 0xFF) / 255.0;
        double high = Math.Max(r, Math.Max(g, b)), low = Math.Min(r, Math.Min(g, b)), range = high - low, light = (high + low) / 2;
        if (range == 0) return new Hsl(0, 0, light);
        var hue = high == r ? ((g - b) / range + 6) % 6 : high == g ? (b - r) / range + 2 : (r - g) / range + 4;
        return new Hsl(hue * 60, range / (1 - Math.Abs(2 * light - 1)), light);
    }

    /// <summary>As a drawing writes it ("#ffaa00").</summary>
    public override string ToString()
    {
        double hue = (Hue % 360 + 360) % 360 / 60, light = Math.Clamp(Lightness, 0, 1);
        var range = (1 - Math.Abs(2 * light - 1)) * Math.Clamp(Saturation, 0, 1);
        double middle = range * (1 - Math.Abs(hue % 2 - 1)), low = light - range / 2;
        var (r, g, b) = (int)hue switch
        {
            0 => (range, middle, 0.0),
            1 => (middle, range, 0.0),
            2 => (0.0, range, middle),
            3 => (0.0, middle, range),
            4 => (middle, 0.0, range),
            _ => (range, 0.0, middle),
        };
        return $"#{Byte(r + low):x2}{Byte(g + low):x2}{Byte(b + low):x2}";
    }

    static int Byte(double value) => (int)Math.Round(value * 255, MidpointRounding.AwayFromZero);

    [GeneratedRegex("#([0-9a-fA-F]{6}|[0-9a-fA-F]{3})\\b")]
    private static partial Regex Written();
}
