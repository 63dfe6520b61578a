using System.Text.Json;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>The body of an illustration with the size of its frame.</summary>
internal readonly record struct Illustration(string Body, float Width, float Height);

/// <summary>The illustrations of the package, by name. Opened when the first one is drawn.</summary>
internal sealed class Illustrations(Packages packages)
{
    const string Package = "@iconify-json/noto";

    readonly Lazy<JsonElement> _file = new(() =>
    {
        var path = packages.Find(Package, "icons.json") ?? throw new BuildException($"The package {Package} has no illustrations.");
        return JsonDocument.Parse(File.ReadAllBytes(path)).RootElement;
    });

    public Illustration? Find(string name)
    {
        var icons = _file.Value.GetProperty("icons");
        if (!icons.TryGetProperty(name, out var icon))
        {
            if (!_file.Value.GetProperty("aliases").TryGetProperty(name, out var alias)) return null;
            icon = icons.GetProperty(alias.GetProperty("parent").GetString()!);
        }
        return new Illustration(icon.GetProperty("body").GetString()!, Length(icon, "width"), Length(icon, "height"));
    }

    float Length(JsonElement icon, string side) =>
        icon.TryGetProperty(side, out var own) || _file.Value.TryGetProperty(side, out own) ? own.GetSingle() : 128;
}
