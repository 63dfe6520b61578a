using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Skeletons;

/// <summary>Reads the tokens of one statement from left to right. Errors are reported with the line.</summary>
internal sealed class StatementReader(Statement statement, string file, int templateLine, Dictionary<string, float> numbers)
{
    int _at;

    public bool IsAtEnd => _at >= statement.Words.Count;
    public string Peek => IsAtEnd ? "" : statement.Words[_at];

    public string Word(string what) => IsAtEnd ? throw Fault($"{what} is missing.") : statement.Words[_at++];

    /// <summary>Takes the next word if it is this one.</summary>
    public bool Take(string word)
    {
        if (Peek != word) return false;
        _at++;
        return true;
    }

    public bool IsNumber => Peek is [var c, ..] && (char.IsAsciiDigit(c) || c is '-' or '.' or '(') || numbers.ContainsKey(NameIn(Peek));

    public float Number(string what = "A number")
    {
        var word = Word(what);
        try { return Formula.Evaluate(word, numbers); }
        catch (FormatException fault) { throw Fault(fault.Message); }
    }

    public Vector2 Pair(string what) => new(Number(what), Number(what));

    /// <summary>Two numbers, or one that counts for both.</summary>
    public Vector2 OneOrTwo(string what)
    {
        var x = Number(what);
        return new Vector2(x, IsNumber ? Number(what) : x);
    }

    public Color Color()
    {
        var word = Word("A colour");
        try { return Drawing.Color.Parse(word); }
        catch (FormatException fault) { throw Fault(fault.Message); }
    }

    /// <summary>One name out of a fixed list.</summary>
    public T OneOf<T>(string what) where T : struct, Enum
    {
        var word = Word(what);
        if (char.IsAsciiLetterLower(word[0]) && Enum.TryParse<T>(word, ignoreCase: true, out var value)) return value;
        throw Fault($"{what} cannot be \"{word}\"; it is one of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}.");
    }

    public void End()
    {
        if (!IsAtEnd) throw Fault($"\"{Peek}\" does not belong here.");
    }

    /// <summary>A fault in a template is reported at the line that names the template.</summary>
    public ContentFault Fault(string message) =>
        statement.File == file
            ? new ContentFault(statement.Line, message) : new ContentFault(templateLine, $"{message} ({statement.File}, line {statement.Line})");

    static string NameIn(string formula)
    {
        var end = 0;
        while (end < formula.Length && char.IsAsciiLetterOrDigit(formula[end])) end++;
        return formula[..end];
    }
}
