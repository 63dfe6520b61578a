using System.Globalization;

namespace Tarnmere.Engine.Drawing;

/// <summary>A colour with four channels from 0 to 1, not multiplied by its opacity.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Parse(ReadOnlySpan<char> text)
    {
        if (text.Length is not (7 or 9) || text[0] != '#' ||
            !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            throw new FormatException($"\"{text}\" is not a colour like #FFAA00 or #FFAA0080.");
        if (text.Length == 7) value = value << 8 | 0xFF;
        return new Color((value >> 24) / 255f, (value >> 16 & 0xFF) / 255f, (value >> 8 & 0xFF) / 255f, (value & 0xFF) / 255f);
    }

    public Vector4 ToVector() => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>Eight bits a channel, red in the lowest byte, multiplied by the opacity: what vertices carry.</summary>
    public uint Premultiplied(float opacity = 1)
    {
        var a = Math.Clamp(A * opacity, 0, 1);
        return Byte(R * a) | Byte(G * a) << 8 | Byte(B * a) << 16 | Byte(a) << 24;

        static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
    }
}
