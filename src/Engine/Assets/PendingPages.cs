namespace Tarnmere.Engine.Assets;

/// <summary>
/// Pages that were handed out before their pixels had come. A load that waits then costs its frame only the parsing: the pictures
/// have their sizes at once and appear a few frames later, instead of the whole game standing still for that time.
/// </summary>
internal sealed class PendingPages(Host host)
{
    /// <summary>Each with the load that brings its pixels, and the frame in which it was handed out.</summary>
    readonly List<(Texture Page, AssetEntry Load, int Frame)> _pending = [];

    public bool IsLoading => _pending.Count > 0;

    public bool IsLoadingSince(int frame) => _pending.Exists(pending => pending.Frame >= frame);

    /// <summary>Takes over an entry's running read, and gives the entry an empty texture of the right size as its asset.</summary>
    public void HandOut(AssetEntry entry)
    {
        using var size = new PagePixels(entry.Source with { Path = "" });
        var page = size.Describe(new Texture(host.Backend.Graphics, size.Width, size.Height, handle: 0) { HasMipmaps = true, IsPending = true });
        _pending.Add((page, new AssetEntry(entry.Source, entry.Loader) { Reading = entry.Reading }, host.FrameNumber));
        (entry.Asset, entry.Reading) = (page, null);
    }

    public void Update()
    {
        var index = _pending.FindIndex(static pending => pending.Load.Reading!.IsCompleted);
        if (index < 0) return;
        var (page, load, _) = _pending[index];
        _pending.RemoveAt(index);
        if (page is not { IsPending: true, IsReleased: false })
        {
            load.Unload();
            return;
        }
        try { page.ReplaceWith((Texture)load.Loader.Finish(load.Reading!.GetAwaiter().GetResult(), load.Source, host)); }
        catch (Exception failure) { Log.Error($"{load.Source.Address} could not be loaded: {failure.Message}"); }
    }

    public void Close()
    {
        foreach (var (_, load, _) in _pending) load.Unload();
        _pending.Clear();
    }
}
