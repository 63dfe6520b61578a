using System.Text;
using System.Text.RegularExpressions;
using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>
/// Lets a drawing show others of its folder, or a part of them by its id: <c>&lt;use href="back.png.svg#sea-bed"/&gt;</c>. They keep their
/// coordinates; their viewBox does not count. What they borrow themselves is not drawn.
/// </summary>
internal static partial class BorrowedParts
{
    /// <summary>File names of the drawings that this one shows.</summary>
    public static IReadOnlyList<string> Sources(string svg) => [.. Reference().Matches(svg).Select(static m => m.Groups["file"].Value).Distinct()];

    /// <summary>Copies the borrowed drawings into this one.</summary>
    /// <param name="find">The SVG text of a drawing by its file name; null when there is none.</param>
    public static string Insert(string svg, Func<string, string?> find)
    {
        var sources = Sources(svg);
        if (sources.Count == 0) return svg;
        var copies = new StringBuilder("<defs>");
        foreach (var file in sources)
        {
            var source = find(file) ?? throw new ContentFault(0, $"there is no drawing {file} beside this one.");
            var name = NameOf(file);
            copies.Append($"<g id=\"{name}\">").Append(Layer.WithOwnNames(Body(source), name)).Append("</g>");
        }
        svg = Reference().Replace(svg, static m => $"#{NameOf(m.Groups["file"].Value)}{m.Groups["part"].Value}");
        return svg.Insert(svg.IndexOf('>', svg.IndexOf("<svg", StringComparison.Ordinal)) + 1, copies.Append("</defs>").ToString());
    }

    static string NameOf(string file) => file[..file.IndexOf('.')] + '-';

    static string Body(string svg) =>
        svg[(svg.IndexOf('>', svg.IndexOf("<svg", StringComparison.Ordinal)) + 1)..svg.LastIndexOf("</svg>", StringComparison.Ordinal)];

    [GeneratedRegex("""(?<=\shref=")(?<file>[^"#/]+\.svg)#?(?<part>[^"]*)""")]
    private static partial Regex Reference();
}
