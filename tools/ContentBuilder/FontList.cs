using Tarnmere.Engine.Assets;

namespace Tarnmere.ContentBuilder;

/// <summary>One line of a list of fonts.</summary>
internal sealed record FontLine(string Address, string Package, string File, int Line);

/// <summary>Reads "fonts.tsv": fonts come from packages, so the list stands for the files.</summary>
internal static class FontList
{
    public const string FileName = "fonts.tsv";
    const string Heading = "address\tpackage\tfile";

    public static IEnumerable<FontLine> Read(SourceFile list, Faults faults)
    {
        var lines = list.Lines;
        if (lines.Length == 0 || lines[0] != Heading) throw new ContentFault(1, $"the list of fonts begins with the columns {Heading.Replace("\t", ", ")}.");
        for (var i = 1; i < lines.Length; i++)
        {
            if (lines[i] == "") continue;
            var cells = lines[i].Split('\t');
            if (cells.Length == 3) yield return new FontLine(cells[0], cells[1], cells[2], i + 1);
            else faults.Add(list, i + 1, "a font needs an address, a package and a file.");
        }
    }
}
