namespace Tarnmere.Game.Data.Aquariums;

// The inventory: fish and decorations taken out of aquariums, to be placed again.
public sealed partial class AllAquariumsData
{
    public void Store(int id) => m_pInventoryDic[id] = m_pInventoryDic.GetValueOrDefault(id) + 1;

    /// <summary>Removes one from the inventory. Returns false when there is none.</summary>
    public bool TakeStored(int id)
    {
        var count = m_pInventoryDic.GetValueOrDefault(id);
        if (count > 1) m_pInventoryDic[id] = count - 1;
        else m_pInventoryDic.Remove(id);
        return count > 0;
    }
}
