using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;

namespace Tarnmere.Preview;

/// <summary>Reads layouts from their source files, so that a draft can be looked at wherever it lies, and a piece with any parameters.</summary>
internal sealed class Layouts(string contentFolder)
{
    const string Ending = ".xml";

    static readonly (string Name, string Value)[] Samples =
        [("text", "Text"), ("title", "Title"), ("icon", "icon-star"), ("picture", "icon-star"), ("closeAs", "close"), ("plusAs", "plus")];

    readonly Dictionary<string, string> _files = [];

    /// <summary>The file of a layout: of an address, or the file itself. Null when it is none.</summary>
    public string? FileOf(string address)
    {
        if (address.EndsWith(Ending, StringComparison.Ordinal) && File.Exists(address)) return address;
        if (!address.StartsWith("Assets/", StringComparison.Ordinal)) return null;
        var file = Path.Combine(contentFolder, address["Assets/".Length..] + Ending);
        return File.Exists(file) ? file : null;
    }

    /// <summary>Creates a template; errors in the files are reported and skipped.</summary>
    public Template Read(string file, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        var whole = new PieceExpander(Piece, Tell).Expand(Parse(file, file), parameters);
        return new Template(file, Planner.Make(whole, Tell));
    }

    /// <summary>A piece with something in its empty parameters, so that it is more than a bare shape.</summary>
    public Template ReadSample(string file)
    {
        var piece = Parse(file, file);
        var takesAll = piece.Children is [{ Tag: "label" }];
        return Read(file, [.. Samples.Where(s => piece.Tag == "piece" && (piece.Get(s.Name) == "" || s.Name == "text" && takesAll))]);
    }

    Element? Piece(string address) => FileOf(address) is { } file ? Parse(address, file) : null;

    Element Parse(string address, string file)
    {
        _files[address] = file;
        try { return LayoutText.Read(address, File.ReadAllBytes(file)); }
        catch (ContentFault fault)
        {
            Tell(new Place(address, fault.Line), fault.Message);
            return new Element("node", new Place(address, 0));
        }
    }

    void Tell(Place place, string message) => Console.Error.WriteLine($"{_files.GetValueOrDefault(place.Address, place.Address)}:{place.Line}: {message}");
}
