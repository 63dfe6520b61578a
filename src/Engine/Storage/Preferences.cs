using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnmere.Engine.Storage;

/// <summary>
/// Small values by key: settings, and marks that outlive a section. Every change goes to the save folder in the same frame.
/// A value of another type counts as missing.
/// </summary>
public sealed class Preferences
{
    public const string FileName = "preferences.json";

    static readonly JsonWriterOptions Readable = new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly SaveFolder _saves;
    readonly SortedDictionary<string, object> _values;

    public Preferences(SaveFolder saves)
    {
        _saves = saves;
        _values = saves.Read(FileName, Parse) ?? new(StringComparer.Ordinal);
    }

    public bool Has(string key) => _values.ContainsKey(key);
    public int GetInt(string key, int missing = 0) => _values.GetValueOrDefault(key) is int value ? value : missing;
    public float GetFloat(string key, float missing = 0) => _values.GetValueOrDefault(key) is float value ? value : missing;
    public string GetString(string key, string missing = "") => _values.GetValueOrDefault(key) is string value ? value : missing;

    public void Set(string key, int value) => Change(key, value);
    public void Set(string key, string value) => Change(key, value);

    public void Set(string key, float value)
    {
        if (!float.IsFinite(value)) throw new ArgumentOutOfRangeException(nameof(value), $"{value} cannot be kept under \"{key}\".");
        Change(key, value);
    }

    public void Delete(string key)
    {
        if (_values.Remove(key)) Save();
    }

    void Change(string key, object value)
    {
        if (value.Equals(_values.GetValueOrDefault(key))) return;
        _values[key] = value;
        Save();
    }

    void Save()
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes, Readable))
        {
            json.WriteStartObject();
            foreach (var (key, value) in _values)
            {
                json.WritePropertyName(key);
                if (value is string text) json.WriteStringValue(text);
                else json.WriteRawValue(Number(value));
            }
            json.WriteEndObject();
        }
        _saves.Save(FileName, bytes.ToArray());
    }

    /// <summary>A float always shows its point or exponent, which tells it from a whole number.</summary>
    static string Number(object value)
    {
        var text = ((IFormattable)value).ToString(null, CultureInfo.InvariantCulture);
        return value is int || text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0";
    }

    static SortedDictionary<string, object> Parse(ReadOnlyMemory<byte> content)
    {
        using var json = JsonDocument.Parse(content);
        var values = new SortedDictionary<string, object>(StringComparer.Ordinal);
        foreach (var entry in json.RootElement.EnumerateObject())
            values[entry.Name] = ValueOf(entry.Value);
        return values;
    }

    static object ValueOf(JsonElement value)
    {
        if (value.ValueKind == JsonValueKind.String) return value.GetString()!;
        if (value.TryGetInt32(out var number)) return number;
        return value.GetSingle();
    }
}
