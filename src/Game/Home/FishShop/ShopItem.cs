namespace Tarnmere.Game.Home.FishShop;

/// <summary>One shelf of the shop, with three entries.</summary>
public sealed class ShopItem : Component
{
    public AquariumShopItem m_pItem1 = null!, m_pItem2 = null!, m_pItem3 = null!;

    /// <summary>An id of 0 leaves its slot empty.</summary>
    public void Init(int id1, int id2, int id3)
    {
        m_pItem1.Init(id1);
        m_pItem2.Init(id2);
        m_pItem3.Init(id3);
    }

    /// <summary>The entry that shows an id, or null.</summary>
    public AquariumShopItem? Find(int id) => Array.Find([m_pItem1, m_pItem2, m_pItem3], entry => entry.m_nOldId == id);
}
