using System.Globalization;

namespace Tarnmere.Engine.Skeletons;

/// <summary>A number in a rig file: 12, width*0.5 or 1.1/speed. It has no spaces; names are numbers of the rig.</summary>
internal ref struct Formula(ReadOnlySpan<char> text, Dictionary<string, float> numbers)
{
    readonly ReadOnlySpan<char> _text = text;
    int _at;

    /// <summary>Throws a <see cref="FormatException"/> that describes the error.</summary>
    public static float Evaluate(string text, Dictionary<string, float> numbers)
    {
        var formula = new Formula(text, numbers);
        var value = formula.Sum();
        if (formula._at < text.Length) throw new FormatException($"\"{text}\" is not a number; \"{text[formula._at..]}\" does not belong there.");
        if (!float.IsFinite(value)) throw new FormatException($"\"{text}\" has no finite value.");
        return value;
    }

    char Next => _at < _text.Length ? _text[_at] : '\0';

    float Sum()
    {
        var value = Product();
        while (Next is '+' or '-') value = _text[_at++] == '+' ? value + Product() : value - Product();
        return value;
    }

    float Product()
    {
        var value = Single();
        while (Next is '*' or '/') value = _text[_at++] == '*' ? value * Single() : value / Single();
        return value;
    }

    float Single()
    {
        if (Next == '-')
        {
            _at++;
            return -Single();
        }
        if (Next == '(')
        {
            _at++;
            var inner = Sum();
            if (Next != ')') throw new FormatException($"\"{_text}\" has an open bracket.");
            _at++;
            return inner;
        }
        var from = _at;
        if (char.IsAsciiLetter(Next))
        {
            while (char.IsAsciiLetterOrDigit(Next)) _at++;
            var name = _text[from.._at].ToString();
            return numbers.TryGetValue(name, out var value) ? value
                : throw new FormatException($"There is no number \"{name}\". Known are: {string.Join(", ", numbers.Keys)}.");
        }
        while (char.IsAsciiDigit(Next) || Next == '.') _at++;
        return float.TryParse(_text[from.._at], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number) ? number
            : throw new FormatException($"\"{_text}\" is not a number.");
    }
}
