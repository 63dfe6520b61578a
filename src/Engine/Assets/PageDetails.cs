using System.Globalization;

namespace Tarnmere.Engine.Assets;

/// <summary>A page's catalog details: "2048 1024 NAME", followed by " @1.25" where the density is not the usual one.</summary>
/// <param name="Density">The fewest pixels per canvas unit among its pictures.</param>
internal readonly record struct PageDetails(int Width, int Height, string Name, float Density = PageDetails.UsualDensity)
{
    public const float UsualDensity = 2;

    public static PageDetails Parse(string text)
    {
        var parts = text.Split(" @");
        var words = parts[0].Split(' ', 3);
        return new PageDetails(int.Parse(words[0], CultureInfo.InvariantCulture), int.Parse(words[1], CultureInfo.InvariantCulture), words[2],
            parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : UsualDensity);
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Width} {Height} {Name}")
        + (Density == UsualDensity ? "" : string.Create(CultureInfo.InvariantCulture, $" @{Density}"));
}
