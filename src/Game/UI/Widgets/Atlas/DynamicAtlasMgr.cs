using Tarnmere.Game.Core;

namespace DIvaru;

/// <summary>The icon atlases of all boards. A board clears its own when it closes.</summary>
public sealed class DynamicAtlasMgr : Singleton<DynamicAtlasMgr>
{
    readonly Dictionary<DynamicAtlasType, DynamicAtlas> m_DynamicAtlasMap = [];

    public DynamicAtlas GetDynamicAtlas(DynamicAtlasType type)
    {
        if (!m_DynamicAtlasMap.TryGetValue(type, out var atlas)) m_DynamicAtlasMap[type] = atlas = new DynamicAtlas(type);
        return atlas;
    }

    public void ClearDynamicAtlas(DynamicAtlasType type)
    {
        if (m_DynamicAtlasMap.Remove(type, out var atlas)) atlas.Clear();
    }

    public void ReleaseAtlas()
    {
        foreach (var atlas in m_DynamicAtlasMap.Values) atlas.Clear();
        m_DynamicAtlasMap.Clear();
    }
}
