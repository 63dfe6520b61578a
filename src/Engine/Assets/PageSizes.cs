namespace Tarnmere.Engine.Assets;

/// <summary>
/// Decides which pages are loaded at half their size. Most windows show pictures so small that only their mipmaps are sampled; leaving the
/// full size out then changes no pixel and saves three quarters of the memory. A page gets its full size, in the background, when the window
/// has grown or one of its pictures has been drawn large.
/// </summary>
internal sealed class PageSizes(Host host)
{
    sealed class HalvedPage(AssetEntry entry, Texture texture)
    {
        public readonly float Density = PageDetails.Parse(entry.Source.Details).Density;
        public AssetEntry Entry => entry;
        public Texture Texture => texture;

        /// <summary>The load of the full size, once it has begun.</summary>
        public AssetEntry? Full;
    }

    readonly List<HalvedPage> _halved = [];

    /// <summary>Pages that are loaded at their full size from the start, by address.</summary>
    readonly HashSet<string> _alwaysFull = [];

    public bool IsHalving { get; set; } = true;

    /// <summary>Pictures with so many pixels per canvas unit, or more, are drawn from their mipmaps at their native size.</summary>
    float HalvingDensity => IsHalving && host.Backend.Graphics.IsDrawing ? host.Canvas.Scale * host.Backend.Graphics.FullSizeBelow : float.MaxValue;

    /// <summary>What <see cref="AssetSource.HalvingDensity"/> should be for a load that begins now.</summary>
    public float HalvingDensityOf(string address) => _alwaysFull.Contains(address) ? float.MaxValue : HalvingDensity;

    public void KeepFull(string address) => _alwaysFull.Add(address);

    /// <summary>Called with every asset that has been loaded.</summary>
    public void Watch(AssetEntry entry)
    {
        if (entry.Asset is Texture { IsHalved: true } texture) _halved.Add(new HalvedPage(entry, texture));
    }

    public void Update()
    {
        var halvingDensity = HalvingDensity;
        for (var i = _halved.Count - 1; i >= 0; i--)
        {
            var page = _halved[i];
            if (page.Full is { Reading.IsCompleted: false }) continue;
            if (page.Full != null || page.Texture.IsReleased)
            {
                _halved.RemoveAt(i);
                if (page.Full != null) Replace(page.Texture, page.Full);
            }
            else if (page.Density < halvingDensity && page.Entry.Uses > 0 || page.Texture.NeedsFullSize) BeginFull(page, halvingDensity);
        }
    }

    public void Close()
    {
        foreach (var page in _halved) page.Full?.Unload();
        _halved.Clear();
    }

    void BeginFull(HalvedPage page, float halvingDensity)
    {
        var (source, loader) = (page.Entry.Source with { HalvingDensity = float.MaxValue }, page.Entry.Loader);
        // Not the window's size but the way the page is drawn is the reason, so it would be the same the next time.
        if (page.Density >= halvingDensity) KeepFull(source.Address);
        page.Full = new AssetEntry(source, loader) { Reading = loader.Upload(Task.Run(() => loader.Read(source)), host.Backend.Graphics) };
    }

    void Replace(Texture texture, AssetEntry full)
    {
        if (texture.IsReleased)
        {
            full.Unload();
            return;
        }
        try { texture.ReplaceWith((Texture)full.Loader.Finish(full.Reading!.GetAwaiter().GetResult(), full.Source, host)); }
        catch (Exception failure) { Log.Error($"{texture.Name} stays at half its size: {failure.Message}"); }
    }
}
