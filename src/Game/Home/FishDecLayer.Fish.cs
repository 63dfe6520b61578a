using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home;

// The fish take turns: up to fifteen swim, the others wait outside until one of them has left.
public sealed partial class FishDecLayer
{
    const int m_nMaxShowFish = 15;

    /// <summary>Longest time between two that come to greet the player: the first few are quick, so that somebody is there at once.</summary>
    const float SpawnTime = 2, GreetingTime = 0.5f;

    /// <summary>Numbers of decorations begin at a thousand and never get as far as those of the fish.</summary>
    const int FirstFishIndex = 1_000_000_000;

    /// <summary>More fish of one kind than anybody has; a broken save may claim any number.</summary>
    const int MostOfOneKind = 200;

    /// <summary>An aquarium with fewer fish of its own than this gets visitors.</summary>
    const int FewFish = 9;

    /// <summary>Every fish of the aquarium by its number, visitors included.</summary>
    readonly Dictionary<int, int> m_pAllFishId = [];

    readonly List<int> m_pAllNotShowFishIndex = [], _visitors = [];
    readonly List<FishSprite> m_pAllFish = [];
    readonly List<RigView> m_pTouchBubbleList = [];
    int m_nShowFishIndex = FirstFishIndex;
    Sequence? pSpawnFishSeq;

    /// <summary>What rises when a fish is touched.</summary>
    public Template m_pTouchBubble = null!;

    int OwnFish => m_pAllFishId.Count - _visitors.Count;

    void RemoveAllFish()
    {
        pSpawnFishSeq?.Kill();
        foreach (var fish in m_pAllFish) fish.Node.Destroy();
        m_pAllFish.Clear();
        m_pAllFishId.Clear();
        m_pAllNotShowFishIndex.Clear();
        _visitors.Clear();
    }

    void ShowAllFish()
    {
        foreach (var (id, count) in PlayerDataManager.Inst.GetAquariumAllFishDic(m_nAquariumId) ?? new Dictionary<int, int>())
            if (PlayerDataManager.Inst.HasFishDecAsset(id))
                for (var i = Math.Clamp(count, 1, MostOfOneKind); i > 0; i--) AddFishMaxIndex(id);
        InviteVisitors();

        pSpawnFishSeq = Node.Sequence();
        for (var i = 0; i < m_nMaxShowFish; i++)
            pSpawnFishSeq.Interval(Chance.Range(0, i < FewFish ? GreetingTime : SpawnTime)).Call(() => CreateFishSprite(hurries: true));
    }

    /// <summary>Some that the player does not have yet look in, so that nobody comes into an empty aquarium.</summary>
    void InviteVisitors()
    {
        var wanted = FewFish - OwnFish;
        if (wanted <= 0 || TableManager.Inst.mFishDecDataTable is not { } table) return;
        foreach (var id in table.Values.Where(f => f.Lv > 0 && PlayerDataManager.Inst.IsFish(f.ID) && !m_pAllFishId.ContainsValue(f.ID)).OrderBy(f => f.Lv).Take(wanted).Select(f => f.ID).ToList())
            _visitors.Add(AddFishMaxIndex(id));
    }

    int AddFishMaxIndex(int id)
    {
        m_pAllFishId.Add(m_nShowFishIndex, id);
        m_pAllNotShowFishIndex.Add(m_nShowFishIndex);
        return m_nShowFishIndex++;
    }

    /// <summary>Takes a fish out for good. One that swims is seen until it has left.</summary>
    void RemovedFishMaxIndex(int index)
    {
        m_pAllFishId.Remove(index);
        m_pAllNotShowFishIndex.Remove(index);
        _visitors.Remove(index);
    }

    /// <summary>Lets one of those that wait come in.</summary>
    void CreateFishSprite(bool hurries)
    {
        if (m_pAllNotShowFishIndex.Count == 0) return;
        var fish = m_pAllFish.Find(static f => !f.GetStarMove);
        if (fish == null)
        {
            if (m_pAllFish.Count >= m_nMaxShowFish) return;
            fish = m_pFishSprite.Create<FishSprite>(m_pFishNode);
            fish.Own(fish.MoveEnd.Listen(FishMoveEndDelegate));
            fish.Own(fish.ShowTouchEff.Listen(TouchBubbDelegate));
            m_pAllFish.Add(fish);
        }
        var index = Chance.Pick(m_pAllNotShowFishIndex);
        m_pAllNotShowFishIndex.Remove(index);
        fish.RefreshFish(m_pAllFishId[index], index, hurries);
    }

    void FishMoveEndDelegate(FishSprite fish)
    {
        if (m_pAllFishId.ContainsKey(fish.m_nIndex)) m_pAllNotShowFishIndex.Add(fish.m_nIndex);
        CreateFishSprite(hurries: false);
    }

    void TouchFish(Vector2 point)
    {
        foreach (var fish in m_pAllFish) fish.IsTouch(point);
    }

    void TouchBubbDelegate((Vector2 Place, float Scale) touch)
    {
        var bubble = m_pTouchBubbleList.Find(static b => b.Current() is { HasEnded: true });
        if (bubble == null) m_pTouchBubbleList.Add(bubble = m_pTouchBubble.Create<RigView>(m_pTouchEffNode));
        (bubble.Node.WorldPosition, bubble.Node.Scale) = (touch.Place, new Vector2(touch.Scale));
        bubble.Play("active");
    }
}
