using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts.Plans;

namespace Tarnmere.Engine.Layouts;

/// <summary>
/// Creates templates from built layout files, whose pieces are expanded already. All the work is done in the
/// background, and so is the loading of everything that the layout names.
/// </summary>
public sealed class LayoutLoader : IAssetLoader
{
    /// <summary>The parsed layout with its errors: a typo costs one property and not the window.</summary>
    sealed record Layout(Plan Plan, List<string> Faults);

    public string Kind => "layout";
    public Type Makes => typeof(Template);

    public object Read(AssetSource source)
    {
        var faults = new List<string>();
        var written = LayoutText.Read(source.Address, source.Bytes);
        return new Layout(Planner.Make(written, (place, message) => faults.Add($"{place.Address}:{place.Line}: {message}")), faults);
    }

    public IReadOnlyList<string> Needs(object read, AssetSource source) => ((Layout)read).Plan.AssetAddresses();

    public object Finish(object read, AssetSource source, Host host)
    {
        var (plan, faults) = (Layout)read;
        foreach (var fault in faults) Log.Warning(fault);
        return new Template(source.Address, plan);
    }

    public void Unload(object asset) { }
}
