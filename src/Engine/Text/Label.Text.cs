using System.Globalization;
using Tarnmere.Engine.References;

namespace Tarnmere.Engine.Text;

public partial class Label
{
    char[] _characters = [];
    int _length;
    string? _text = "";
    string? _key, _first, _second;
    bool _isKeyStale;

    /// <summary>
    /// The label's text. The two characters backslash and "n" are a line break like a real one. A label with a
    /// <see cref="Key"/> shows this until the language changes.
    /// </summary>
    public string Text
    {
        get
        {
            Translate();
            return _text ??= new string(_characters, 0, _length);
        }
        set
        {
            value = Prepare(value);
            SetText(value);
            _text = value;
        }
    }

    /// <summary>Transforms a text before it is shown, whether set directly or by key. Derived labels replace their tokens here.</summary>
    protected virtual string Prepare(string text) => text;

    /// <summary>The key of the text in the table of <see cref="Texts"/>. An unknown key leaves the text as it is.</summary>
    [TextKey]
    public string? Key
    {
        get => _key;
        set
        {
            if (_key == value) return;
            _key = value;
            _isKeyStale = true;
        }
    }

    /// <summary>The values for the placeholders {0} and {1} of the key's text. Null leaves a placeholder as it is.</summary>
    public void SetArguments(string? first, string? second = null)
    {
        if (_first == first && _second == second) return;
        (_first, _second) = (first, second);
        _isKeyStale = true;
    }

    /// <summary>Sets the text without allocating a string: for texts that change often.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        // An explicit text wins, even if the language changed while the label was hidden.
        if (HasNode && Host.IsRunning) NoticeLanguage();
        _isKeyStale = false;
        if (text.SequenceEqual(_characters.AsSpan(0, _length))) return;
        if (_characters.Length < text.Length) _characters = new char[text.Length];
        text.CopyTo(_characters);
        _length = text.Length;
        _text = null;
        Reshape();
    }

    internal override void CopyState(Interface.Graphic original)
    {
        var label = (Label)original;
        (_first, _second) = (label._first, label._second);
        SetText(label.Text);
    }

    /// <summary>Writes a whole number with something before and after it ("+25", "7/10"). Allocates nothing.</summary>
    public void SetNumber(long value, string before = "", string after = "")
    {
        Span<char> text = stackalloc char[before.Length + 20 + after.Length];
        before.CopyTo(text);
        value.TryFormat(text[before.Length..], out var digits, default, CultureInfo.InvariantCulture);
        after.CopyTo(text[(before.Length + digits)..]);
        SetText(text[..(before.Length + digits + after.Length)]);
    }

    /// <summary>Writes a time left as minutes and seconds ("90:05"), or with hours before them ("01:30:05"). Allocates nothing.</summary>
    public void SetTime(double seconds, bool withHours = false)
    {
        var left = (long)Math.Max(0, seconds);
        Span<char> text = stackalloc char[32];
        var length = 0;
        if (withHours)
        {
            Append(text, ref length, left / 3600);
            text[length++] = ':';
            left %= 3600;
        }
        Append(text, ref length, left / 60);
        text[length++] = ':';
        Append(text, ref length, left % 60);
        SetText(text[..length]);

        static void Append(Span<char> text, ref int length, long value)
        {
            value.TryFormat(text[length..], out var digits, "00", CultureInfo.InvariantCulture);
            length += digits;
        }
    }

    /// <summary>Looks the key up again when key, arguments, language or table have changed.</summary>
    void Translate()
    {
        NoticeLanguage();
        if (!_isKeyStale) return;
        _isKeyStale = false;
        if (_key != null && Host.Texts.Find(_key) is { } text) Text = Texts.Format(text, _first, _second);
    }

    void NoticeLanguage()
    {
        var version = Host.Texts.Version;
        if (_textsVersion == version) return;
        // A new label has nothing to catch up with: its text or key was set after the language.
        if (_textsVersion != 0) _isKeyStale = true;
        _textsVersion = version;
        Reshape();
    }
}
