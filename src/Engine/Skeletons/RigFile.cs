using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>The statements of a rig's text. <see cref="RigCompiler"/> gives them their meaning.</summary>
internal sealed class RigFile
{
    /// <summary>The folder of templates that are named without one.</summary>
    public const string Templates = "Assets/AddressableAsset/Common/Rigs/";

    const int DeepestTemplate = 8;

    RigFile(string name, IReadOnlyList<Statement> statements) => (Name, Statements) = (name, statements);

    public string Name { get; }

    /// <summary>All statements, those of the templates first.</summary>
    public IReadOnlyList<Statement> Statements { get; }

    /// <summary>Address of this rig's template; null for none, or once it is resolved.</summary>
    public string? Template { get; private init; }
    public int TemplateLine { get; private init; }

    public static RigFile Parse(string name, string text)
    {
        var statements = Statement.Parse(name, text);
        if (statements is not [{ Words: ["template", ..] } first, ..]) return new RigFile(name, statements);
        if (first.Words.Count != 2) throw new ContentFault(first.Line, "Write the name of one template: template Fish.");
        var template = first.Words[1];
        return new RigFile(name, statements[1..])
        {
            Template = template.Contains('/') ? template : Templates + template,
            TemplateLine = first.Line,
        };
    }

    /// <summary>
    /// Returns the file with the statements of its templates before its own, which therefore override them.
    /// <paramref name="find"/> returns the rig at an address, or null.
    /// </summary>
    public RigFile Complete(Func<string, RigFile?> find)
    {
        var file = this;
        for (var depth = 0; file.Template != null; depth++)
        {
            if (depth == DeepestTemplate) throw new ContentFault(TemplateLine, $"{Template} stands on itself.");
            var template = find(file.Template) ?? throw new ContentFault(TemplateLine, $"There is no template {file.Template}.");
            file = file.On(template);
        }
        return file;
    }

    /// <summary>This file after one template, which may have a template itself.</summary>
    public RigFile On(RigFile template) =>
        new(Name, [.. template.Statements, .. Statements]) { Template = template.Template, TemplateLine = TemplateLine };

    /// <summary>Addresses of the pictures that the rig shows; a later one of the same name replaces an earlier one.</summary>
    public IEnumerable<string> Pictures =>
        from statement in Statements
        where statement is { IsIndented: false, Words: ["picture", ..] } && statement.Words[^1].Contains('/')
        group statement.Words[^1] by statement.Words.Count == 2 ? "" : statement.Words[1] into named
        select named.Last();
}
