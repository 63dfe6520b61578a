namespace DIvaru;

/// <summary>A texture that fills with icons from its left edge on.</summary>
internal sealed class DynamicAtlasPage
{
    /// <summary>Pixels between two icons, which would shine into each other when they are shown small.</summary>
    const int Padding = 4;

    /// <summary>The largest rectangles without an icon. They overlap.</summary>
    readonly List<PixelRect> m_FreeAreasList;
    readonly List<PixelRect> _cut = [];
    readonly Texture m_Texture;

    public DynamicAtlasPage(string name, int size)
    {
        m_Texture = Host.Current.Backend.Graphics.Create(size, size, [], mipmaps: true);
        m_Texture.Name = name;
        m_FreeAreasList = [new PixelRect(0, 0, size, size)];
    }

    /// <summary>Copies an icon onto the page; null when it has no room left for it.</summary>
    public Sprite? AddTexture(Sprite icon)
    {
        PixelRect? best = null;
        foreach (var area in m_FreeAreasList)
            if (HasRoom(area, icon) && (best is not { } b || (area.X, area.Y).CompareTo((b.X, b.Y)) < 0)) best = area;
        if (best is not { } place) return null;

        Occupy(new PixelRect(place.X, place.Y, icon.Width + Padding, icon.Height + Padding));
        Host.Current.Backend.Graphics.Copy(icon.Texture, new PixelRect(0, 0, icon.Width, icon.Height), m_Texture, place.X, place.Y);
        return new Sprite(m_Texture, place.X, place.Y, icon.Width, icon.Height, icon.Size, icon.Border) { Name = icon.Name };
    }

    public static void RemoveTexture(Sprite icon) =>
        Host.Current.Backend.Graphics.Write(icon.Texture, new PixelRect(icon.X, icon.Y, icon.Width, icon.Height), new byte[icon.Width * icon.Height * 4]);

    public void ReleaseAtlas() => m_Texture.Dispose();

    bool HasRoom(PixelRect area, Sprite icon)
    {
        // The edge of the page needs no distance.
        var (beside, below) = (Right(area) == m_Texture.Width ? 0 : Padding, Bottom(area) == m_Texture.Height ? 0 : Padding);
        return area.Width >= icon.Width + beside && area.Height >= icon.Height + below;
    }

    void Occupy(PixelRect taken)
    {
        _cut.Clear();
        for (var i = m_FreeAreasList.Count - 1; i >= 0; i--)
        {
            var area = m_FreeAreasList[i];
            if (taken.X >= Right(area) || Right(taken) <= area.X || taken.Y >= Bottom(area) || Bottom(taken) <= area.Y) continue;
            m_FreeAreasList.RemoveAt(i);
            // What is left at each side, as long as the area is.
            Keep(area with { X = Right(taken), Width = Right(area) - Right(taken) });
            Keep(area with { Width = taken.X - area.X });
            Keep(area with { Y = Bottom(taken), Height = Bottom(area) - Bottom(taken) });
            Keep(area with { Height = taken.Y - area.Y });
        }
        foreach (var area in _cut)
        {
            if (m_FreeAreasList.Exists(other => Holds(other, area))) continue;
            m_FreeAreasList.RemoveAll(other => Holds(area, other));
            m_FreeAreasList.Add(area);
        }
    }

    void Keep(PixelRect area)
    {
        if (area is { Width: > 0, Height: > 0 }) _cut.Add(area);
    }

    static int Right(PixelRect area) => area.X + area.Width;
    static int Bottom(PixelRect area) => area.Y + area.Height;

    static bool Holds(PixelRect outer, PixelRect inner) =>
        inner.X >= outer.X && inner.Y >= outer.Y && Right(inner) <= Right(outer) && Bottom(inner) <= Bottom(outer);
}
