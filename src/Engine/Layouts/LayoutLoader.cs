using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Layouts;

/// <summary>Makes templates from layout files.</summary>
public sealed class LayoutLoader : IAssetLoader
{
    public string Kind => "layout";
    public Type Makes => typeof(Template);

    public object Read(AssetSource source) => LayoutReader.Read(source.Address, source.Bytes);

    public object Finish(object read, AssetSource source, Host host)
    {
        var written = (Element)read;
        return new Template(source.Address, written, () =>
        {
            // Faults were refused when the content was built; what still gets here is logged and left out.
            static void Report(Place place, string message) => Log.Warning($"{place.Address}:{place.Line}: {message}");
            var whole = new PieceExpander(address => PieceAt(address, host.Assets), Report).Expand(written);
            return Planner.Make(whole, Report);
        });
    }

    public void Unload(object asset) => ((Template)asset).Unload();

    static Element? PieceAt(string address, AssetStore assets)
    {
        if (!assets.Has(address) || assets.Load<Template>(address) is not { } piece) return null;
        // Its elements are copied into the layout; the file is not needed after that.
        assets.Release(address);
        return piece.Written;
    }
}
