using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Home;

// Entry animations of what the player has just acquired.
public sealed partial class FishDecLayer
{
    const float FishTime = 1.2f, DecTime = 1.833f;

    /// <summary>The id that is entering; 0 for none. Meanwhile no fish reacts to a touch.</summary>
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
        var seconds = PlayerDataManager.Inst.IsFish(id) ? ShowNewFish(id) : ShowNewDec(id, decIndex);
        if (seconds <= 0) return 0;
        SoundManager.Inst.PlaySound(ConstData.kFishIn);
        m_nShowId = id;
        _arrival?.Kill();
        _arrival = Node.After(seconds, () => m_nShowId = 0);
        return seconds;
    }

    float ShowNewFish(int id)
    {
        var address = FishRigs.AddressOf(id);
        if (Owned(id) == 0 || !Load<RigData>(address, out var rig)) return 0;
        // A layer that was built after the purchase already contains this fish.
        if (HasAll(id)) RemoveOne(id);

        var fish = m_pBuyNode.Create<RigView>(Node);
        var bubble = m_pNewFishBubble.Create<RigView>(Node);
        bubble.Play("active", ended: bubble.Node.Destroy);
        fish.Rig = rig;
        fish.Play("fishBonus", ended: () =>
        {
            fish.Node.Destroy();
            UnLoad(address);
            // Checked again: the entry of another fish of this kind may have overlapped, or the aquarium may have changed.
            if (HasAll(id)) return;
            AddFishMaxIndex(id);
            CreateFishSprite();
        });
        return FishTime;
    }

    int Owned(int id) => PlayerDataManager.Inst.GetAquariumAllFishDic(m_nAquariumId)?.GetValueOrDefault(id) ?? 0;

    bool HasAll(int id) => m_pAllFishId.Values.Count(f => f == id) >= Owned(id);

    void RemoveOne(int id)
    {
        var index = m_pAllFish.Find(f => f.m_nId == id && f.GetStarMove)?.m_nIndex ?? m_pAllFishId.First(f => f.Value == id).Key;
        RemovedFishMaxIndex(index)?.Node.Destroy();
    }

    float ShowNewDec(int id, int place)
    {
        var player = PlayerDataManager.Inst;
        if (player.GetCurAquariumDecDataOfIndex(place) is not { } record || record.m_nId != id || !player.HasFishDecAsset(id)) return 0;
        RemoveDec(place)?.Node.Destroy();
        var dec = CreateFDecSprite(record, unLocking: true);
        SortDecs();
        m_pNewDecBubble.Node.Position = dec.Node.Position;
        m_pNewDecBubble.Play("play");
        return DecTime;
    }
}
