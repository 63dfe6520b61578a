namespace DIvaru;

/// <summary>
/// Gathers icons that arrive one by one on a few large pages, so that a board full of them is drawn at once. Icons that were built onto a
/// common page stay there. What has been gathered stays until the atlas is cleared, unless every use of it has been given back.
/// </summary>
public sealed class DynamicAtlas(DynamicAtlasType type)
{
    readonly int _pageSize = type == DynamicAtlasType.MainMerge1024 ? 1024 : 512;
    readonly List<DynamicAtlasPage> m_PageList = [];
    readonly Dictionary<string, SaveTextureData> m_UsingTexture = [];

    /// <summary>A gathered icon by its name, or null. Each call counts as a use.</summary>
    public Sprite? Find(string name)
    {
        if (!m_UsingTexture.TryGetValue(name, out var known)) return null;
        known.referenceCount++;
        return known.Icon;
    }

    /// <summary>
    /// Copies an icon onto a page and returns the copy; its own texture is needed no more. Null when it is better shown as it is: it
    /// shares a page with others already, is larger than a page, or cannot be copied.
    /// </summary>
    public Sprite? SetTexture(Sprite icon)
    {
        if (Find(icon.Name) is { } known) return known;
        var isAlone = icon.Width == icon.Texture.Width && icon.Height == icon.Texture.Height;
        var canCopy = Host.Current.Backend.Graphics.CanCopy && icon.Texture is { IsHalved: false, IsPending: false };
        if (!isAlone || Math.Max(icon.Width, icon.Height) > _pageSize || !canCopy) return null;
        Sprite? copy = null;
        foreach (var page in m_PageList)
            if ((copy = page.AddTexture(icon)) != null) break;
        if (copy == null)
        {
            m_PageList.Add(new DynamicAtlasPage($"DynamicAtlas-{type}--{m_PageList.Count}", _pageSize));
            copy = m_PageList[^1].AddTexture(icon)!;
        }
        m_UsingTexture[icon.Name] = new SaveTextureData(copy);
        return copy;
    }

    /// <summary>Gives back one use of a gathered icon; the last one forgets it. Its room on the page stays taken until the atlas is cleared.</summary>
    /// <param name="clearRange">Whether a forgotten icon is erased from its page.</param>
    public void RemoveTexture(string name, bool clearRange)
    {
        if (!m_UsingTexture.TryGetValue(name, out var known) || --known.referenceCount > 0) return;
        m_UsingTexture.Remove(name);
        if (clearRange) DynamicAtlasPage.RemoveTexture(known.Icon);
    }

    /// <summary>Releases all pages. Nothing may show their icons any more.</summary>
    public void Clear()
    {
        foreach (var page in m_PageList) page.ReleaseAtlas();
        m_PageList.Clear();
        m_UsingTexture.Clear();
    }

    sealed class SaveTextureData(Sprite icon)
    {
        public int referenceCount = 1;

        public Sprite Icon => icon;
    }
}
