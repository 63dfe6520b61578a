using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>
/// A rig's text, cut into lines and words. One statement to a line; what is indented belongs to the statement above.
/// "# " begins a comment. <see cref="RigCompiler"/> gives the words their meaning.
/// </summary>
internal sealed class RigFile
{
    public const string Folder = "Assets/AddressableAsset/Common/Rigs/";

    RigFile(string name, IReadOnlyList<RigLine> lines) => (Name, Lines) = (name, lines);

    public string Name { get; }

    /// <summary>All lines, those of the templates first.</summary>
    public IReadOnlyList<RigLine> Lines { get; private init; }

    /// <summary>Address of the rig on which this one stands, or null.</summary>
    public string? Template { get; private init; }
    public int TemplateLine { get; private init; }

    public static RigFile Parse(string name, string text)
    {
        var lines = new List<RigLine>();
        var number = 0;
        foreach (var part in text.AsSpan().EnumerateLines())
        {
            number++;
            var words = Words(part);
            if (words.Count == 0) continue;
            var isIndented = char.IsWhiteSpace(part[0]);
            if (isIndented && lines.Count == 0) throw new ContentFault(number, "The first statement must not be indented.");
            lines.Add(new RigLine(name, number, isIndented, words));
        }
        var template = lines.Count > 0 && lines[0] is { IsIndented: false } first && first.Words[0] == "template" ? first : null;
        if (template == null) return new RigFile(name, lines);
        if (template.Words.Count != 2) throw new ContentFault(template.Number, "Write the name of one template: template Fish.");
        var on = template.Words[1];
        return new RigFile(name, lines[1..]) { Template = on.Contains('/') ? on : Folder + on, TemplateLine = template.Number };
    }

    /// <summary>This file's lines after those of its template: what it says goes over what the template says.</summary>
    public RigFile On(RigFile template) => new(Name, [.. template.Lines, .. Lines]) { TemplateLine = TemplateLine };

    /// <summary>Addresses of the pictures, each with its line.</summary>
    public IEnumerable<(string Address, int Line)> Pictures =>
        from line in Lines
        where line is { IsIndented: false, Words: ["picture", ..] } && line.Words[^1].Contains('/')
        select (line.Words[^1], line.Number);

    static List<string> Words(ReadOnlySpan<char> line)
    {
        var words = new List<string>();
        for (var i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i])) { i++; continue; }
            if (line[i] == ',') { words.Add(","); i++; continue; }
            // Colours begin with the same sign, but have no space behind it.
            if (line[i] == '#' && (i + 1 == line.Length || char.IsWhiteSpace(line[i + 1]))) break;
            var from = i;
            while (i < line.Length && !char.IsWhiteSpace(line[i]) && line[i] != ',') i++;
            words.Add(line[from..i].ToString());
        }
        return words;
    }
}

/// <summary>One statement with the place where it stands.</summary>
internal sealed record RigLine(string File, int Number, bool IsIndented, IReadOnlyList<string> Words);
