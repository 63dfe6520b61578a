using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>
/// One tokenised line of an animation file. Indented lines belong to the statement above;
/// "# " begins a comment; a comma is a token of its own.
/// </summary>
internal sealed record Statement(string File, int Line, bool IsIndented, IReadOnlyList<string> Words)
{
    public static List<Statement> Parse(string file, string text)
    {
        var statements = new List<Statement>();
        var line = 0;
        foreach (var part in text.AsSpan().EnumerateLines())
        {
            line++;
            var words = Cut(part);
            if (words.Count == 0) continue;
            var isIndented = char.IsWhiteSpace(part[0]);
            if (isIndented && statements.Count == 0) throw new ContentFault(line, "The first statement must not be indented.");
            statements.Add(new Statement(file, line, isIndented, words));
        }
        return statements;
    }

    static List<string> Cut(ReadOnlySpan<char> line)
    {
        var words = new List<string>();
        for (var i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i]))
            {
                i++;
                continue;
            }
            // Colours begin with the same sign, but have no space behind it.
            if (line[i] == '#' && (i + 1 == line.Length || char.IsWhiteSpace(line[i + 1]))) break;
            var from = i++;
            if (line[from] != ',')
                while (i < line.Length && !char.IsWhiteSpace(line[i]) && line[i] != ',') i++;
            words.Add(line[from..i].ToString());
        }
        return words;
    }
}
