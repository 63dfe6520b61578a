using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Tarnmere.Engine.Layouts;

/// <summary>
/// Parses simple values: numbers, booleans, enum names, "x y", "#RRGGBB", "left top right bottom".
/// Other types are supported by implementing <see cref="IParsable{TSelf}"/>.
/// </summary>
internal static class Values
{
    static readonly ConcurrentDictionary<Type, Func<string, object>?> Readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(float)] = static text => Number(text),
        [typeof(double)] = static text => (double)Number(text),
        [typeof(int)] = static text => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number : throw new FormatException($"\"{text}\" is not a whole number."),
        [typeof(bool)] = static text => text switch
        {
            "true" => true,
            "false" => false,
            _ => throw new FormatException($"\"{text}\" is neither \"true\" nor \"false\"."),
        },
        [typeof(Vector2)] = static text => Numbers(text) switch
        {
            [var both] => new Vector2(both),
            [var x, var y] => new Vector2(x, y),
            _ => throw new FormatException($"\"{text}\" is not one or two numbers like \"200 80\"."),
        },
        [typeof(Edges)] = static text => Numbers(text) switch
        {
            [var all] => new Edges(all, all, all, all),
            [var left, var top, var right, var bottom] => new Edges(left, top, right, bottom),
            _ => throw new FormatException($"\"{text}\" is not one number or four: left, top, right, bottom."),
        },
        [typeof(Color)] = static text => Color.Parse(text),
    };

    public static bool CanRead(Type type) => ReaderOf(type) != null;

    public static T Read<T>(string text) => (T)Read(typeof(T), text);

    /// <exception cref="FormatException">The text is no such value; the message is for the file's author.</exception>
    public static object Read(Type type, string text) =>
        (ReaderOf(type) ?? throw new FormatException($"A {type.Name} cannot be written in a layout."))(text);

    static Func<string, object>? ReaderOf(Type type) => Readers.GetOrAdd(type, static type =>
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return ReaderOf(inner);
        if (type.IsEnum)
            return text => Enum.TryParse(type, text, ignoreCase: true, out var value) && !char.IsAsciiDigit(text[0])
                ? value : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}.");
        if (!type.GetInterfaces().Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IParsable<>))) return null;
        var parse = typeof(Values).GetMethod(nameof(Parse), BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(type);
        return parse.CreateDelegate<Func<string, object>>();
    });

    static object Parse<T>(string text) where T : IParsable<T> => T.Parse(text, CultureInfo.InvariantCulture);

    static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number : throw new FormatException($"\"{text}\" is not a number.");

    static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];
}
