using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Home;

// What the player has just got comes in before his eyes.
public sealed partial class FishDecLayer
{
    const float FishTime = 1.2f, DecTime = 1.833f;

    /// <summary>What is coming in; 0 for nothing. Meanwhile no fish answers a touch.</summary>
    int m_nShowId;

    Sequence? _arrival;

    /// <summary>The new fish in its bubble.</summary>
    public Template m_pBuyNode = null!, m_pNewFishBubble = null!;

    /// <summary>Bubbles and sand around a new decoration.</summary>
    public RigView m_pNewDecBubble = null!;

    /// <summary>Shows a new fish, or the new decoration of a place.</summary>
    /// <returns>Seconds that it takes; 0 when there is nothing to show.</returns>
    public float ShowBuyAction(int id, int decIndex)
    {
        if (id <= 0) return 0;
        var seconds = PlayerDataManager.Inst.IsFish(id) ? ShowNewFish(id) : ShowNewDec(decIndex);
        if (seconds <= 0) return 0;
        SoundManager.Inst.PlaySound(ConstData.kFishIn);
        m_nShowId = id;
        _arrival?.Kill();
        _arrival = Node.After(seconds, () => m_nShowId = 0);
        return seconds;
    }

    float ShowNewFish(int id)
    {
        var address = string.Format(ResourceManager.commonSpineFishDecSkeletonPath, id, id);
        if (!Load<RigData>(address, out var rig)) return 0;
        // Built after the purchase, the aquarium has it already.
        if (OwnFish >= PlayerDataManager.Inst.GetAquariumAllFishDic(m_nAquariumId)?.Values.Sum()) RemoveOne(id);

        var aquarium = m_nAquariumId;
        var fish = m_pBuyNode.Create<RigView>(Node);
        var bubble = m_pNewFishBubble.Create<RigView>(Node);
        bubble.Play("active", ended: bubble.Node.Destroy);
        fish.Rig = rig;
        fish.Play("fishBonus", ended: () =>
        {
            fish.Node.Destroy();
            UnLoad(address);
            // The player looks at another aquarium by now.
            if (aquarium != m_nAquariumId) return;
            if (_visitors.Count > 0) RemovedFishMaxIndex(_visitors[^1]);
            AddFishMaxIndex(id);
            CreateFishSprite(hurries: true);
        });
        return FishTime;
    }

    void RemoveOne(int id)
    {
        var shown = m_pAllFish.Find(f => f.m_nId == id && f.GetStarMove && !_visitors.Contains(f.m_nIndex));
        if (shown != null)
        {
            RemovedFishMaxIndex(shown.m_nIndex);
            m_pAllFish.Remove(shown);
            shown.Node.Destroy();
            return;
        }
        foreach (var (index, fish) in m_pAllFishId)
        {
            if (fish != id || _visitors.Contains(index)) continue;
            RemovedFishMaxIndex(index);
            return;
        }
    }

    float ShowNewDec(int place)
    {
        if (PlayerDataManager.Inst.GetCurAquariumDecDataOfIndex(place) is not { } record || !PlayerDataManager.Inst.HasFishDecAsset(record.m_nId)) return 0;
        if (m_pAllDec.Find(d => d.m_nIndex == place) is { } shown)
        {
            m_pAllDec.Remove(shown);
            shown.Node.Destroy();
        }
        var dec = CreateFDecSprite(record, unLocking: true);
        SortDecs();
        m_pNewDecBubble.Node.Position = dec.Node.Position;
        m_pNewDecBubble.Play("play");
        return DecTime;
    }
}
