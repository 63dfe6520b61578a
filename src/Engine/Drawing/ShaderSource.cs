using System.Globalization;
using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Drawing;

/// <summary>The type of a shader parameter. A margin is a number: the canvas units that <c>under()</c> draws beyond each picture.</summary>
public enum ParameterKind { Number, Margin, Color, Texture }

/// <summary>A named value of a shader with its default. Textures default to white.</summary>
public readonly record struct ShaderParameter(string Name, ParameterKind Kind, Vector4 Default);

/// <summary>
/// A picture shader as text: parameters first, one to a line, then the GLSL function that gives each pixel its colour.
/// </summary>
/// <example><code>
/// # Grey tones: 0 as it is, 1 all grey.
/// number _Grey = 0
/// color _Tone = #FFFFFF
/// texture _Mask
///
/// vec4 paint()
/// {
///     vec4 c = plain();
///     return vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.6, 0.1))) * _Tone.rgb, _Grey), c.a);
/// }
/// </code></example>
/// <remarks>
/// Colours are premultiplied, those of parameters are not. Beside its parameters a shader may use
/// <c>plain()</c>, the pixel without a shader; <c>picture</c> and <c>uv</c>, the texture and the place in it; <c>tint</c>, the colour to multiply with;
/// <c>unit</c>, one canvas unit of a picture in texture coordinates; <c>opacityAt(uv)</c>, the picture's opacity elsewhere, 0 beyond its edges;
/// <c>local</c>, the place within the graphic from its upper left corner (0, 0) to its lower right one (1, 1); <c>place</c>, the place in
/// pixels of the target from its upper left corner.
/// A second function <c>vec4 under()</c> is drawn first, below the whole graphic: so an outline runs around a rig and not around each of its parts.
/// </remarks>
public sealed class ShaderSource
{
    ShaderSource(string name, IReadOnlyList<ShaderParameter> parameters, string body, int line) =>
        (Name, Parameters, Body, Line) = (name, parameters, body, line);

    public string Name { get; }
    public IReadOnlyList<ShaderParameter> Parameters { get; }
    public string Body { get; }

    /// <summary>The line on which the body begins, 1-based: compiler errors are reported by lines of the file.</summary>
    public int Line { get; }

    public bool HasUnder => Body.Contains("vec4 under()", StringComparison.Ordinal);

    public static ShaderSource Parse(string name, string text)
    {
        var parameters = new List<ShaderParameter>();
        var lines = text.Split('\n');
        var first = 0;
        for (; first < lines.Length; first++)
        {
            var line = lines[first].Trim();
            if (line == "" || line.StartsWith('#')) continue;
            if (ParseParameter(line, first + 1) is not { } parameter) break;
            if (parameters.Exists(p => p.Name == parameter.Name)) throw new ContentFault(first + 1, $"{parameter.Name} is there already.");
            parameters.Add(parameter);
        }
        var body = string.Join('\n', lines[first..]);
        if (!body.Contains("vec4 paint()", StringComparison.Ordinal))
            throw new ContentFault(first + 1, "a shader needs a function \"vec4 paint()\" after its parameters.");
        CheckBrackets(lines, first);
        foreach (var parameter in parameters)
            if (!body.Contains(parameter.Name, StringComparison.Ordinal)) throw new ContentFault(0, $"{parameter.Name} is never used.");
        return new ShaderSource(name, parameters, body, first + 1);
    }

    /// <summary>"number _Grey = 0"; null for a line that is no parameter.</summary>
    static ShaderParameter? ParseParameter(string line, int number)
    {
        var space = line.IndexOf(' ');
        if (space < 0 || !Enum.TryParse<ParameterKind>(line[..space], ignoreCase: true, out var kind) || !char.IsLower(line[0])) return null;
        var parts = line[space..].Split('=', StringSplitOptions.TrimEntries);
        var name = parts[0];
        if (name.Length < 2 || name[0] != '_' || !name.All(static c => c == '_' || char.IsAsciiLetterOrDigit(c)))
            throw new ContentFault(number, $"\"{name}\" is no name for a parameter; take one like _Grey.");
        if (parts.Length > 2 || parts.Length == 2 && kind == ParameterKind.Texture)
            throw new ContentFault(number, "write \"number _Name = 0\", \"color _Name = #FFAA00\" or \"texture _Name\".");
        return new ShaderParameter(name, kind, parts.Length == 1 ? default : ParseValue(kind, parts[1], number));
    }

    static Vector4 ParseValue(ParameterKind kind, string text, int line)
    {
        if (kind is ParameterKind.Number or ParameterKind.Margin)
            return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? new Vector4(value, 0, 0, 0)
                : throw new ContentFault(line, $"\"{text}\" is no number.");
        try { return Color.Parse(text).ToVector(); }
        catch (FormatException fault) { throw new ContentFault(line, fault.Message); }
    }

    /// <summary>The most common mistake, found without a graphics card.</summary>
    static void CheckBrackets(string[] lines, int first)
    {
        var open = new Stack<(char Bracket, int Line)>();
        for (var i = first; i < lines.Length; i++)
        {
            var comment = lines[i].IndexOf("//", StringComparison.Ordinal);
            foreach (var c in comment < 0 ? lines[i] : lines[i][..comment])
            {
                if (c is '(' or '{' or '[') open.Push((c, i + 1));
                if (c is not (')' or '}' or ']')) continue;
                if (!open.TryPop(out var last) || (last.Bracket, c) is not (('(', ')') or ('{', '}') or ('[', ']')))
                    throw new ContentFault(i + 1, $"this \"{c}\" closes nothing.");
            }
        }
        if (open.TryPop(out var left)) throw new ContentFault(left.Line, $"this \"{left.Bracket}\" is never closed.");
    }
}
