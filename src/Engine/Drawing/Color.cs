using System.Globalization;

namespace Tarnmere.Engine.Drawing;

/// <summary>An RGBA colour with channels from 0 to 1 and straight (not premultiplied) alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", or either with one digit for each channel.</summary>
    public static Color Parse(ReadOnlySpan<char> text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a colour like #FFAA00 or #FFAA0080.");

    /// <inheritdoc cref="Parse"/>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text.Length is not (4 or 5 or 7 or 9) || text[0] != '#' ||
            !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;
        var bits = text.Length < 6 ? 4 : 8;
        if (text.Length is 4 or 7) value = value << bits | (1u << bits) - 1;
        float Channel(int place) => (value >> place * bits & (1u << bits) - 1) / (float)((1 << bits) - 1);
        color = new Color(Channel(3), Channel(2), Channel(1), Channel(0));
        return true;
    }

    public Vector4 ToVector() => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>Premultiplied RGBA, eight bits a channel with red in the lowest byte: the vertex colour format.</summary>
    public uint Premultiplied(float opacity = 1)
    {
        var a = Math.Clamp(A * opacity, 0, 1);
        return Byte(R * a) | Byte(G * a) << 8 | Byte(B * a) << 16 | Byte(a) << 24;

        static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
    }
}
