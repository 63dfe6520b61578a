using Tarnmere.Game.Board;

namespace Tarnmere.Game.Guide;

// Where the game asks for a particular guide. None of these guides has its steps yet: every check answers no, so the player plays unguided.
public sealed partial class GuideManager
{
    // The forced tutorial.
    public void TryShowForceGuide(bool FromBreak) { }
    public bool CanShowUseMakerMachineGuide() => false;

    // One-time guides.
    public bool CheckCanGetMergeCardGuide() => false;
    public void GuideGetMergeCard(bool fromBegin) { }
    public void GuideClickSort() { }
    public bool CheckGuideBuyFish() => false;
    public void GuideBuyFish(bool fromBreak) { }
    public bool CheckGuideChangeFishBowl() => false;
    public void GuideChangeFishBowl() { }
    public void GuideClickFishBowl(Node item, Button btn) { }

    // Free buffs.
    public bool CheckCanShowUnlimitedGen() => false;
    public void ShowUnlimitedGenGuide() { }
    public bool CheckCanShowUnlimitedMaker() => false;
    public void ShowUnlimitedMakerGuide() { }

    // Event hints.
    public bool CheckCanWeakGuideFreeCDGen() => false;
    public void WeakGuideFreeCDGen() { }
    public bool CheckCanWeakGuideFreeCDMaker() => false;
    public void WeakGuideFreeCDMaker() { }
    public bool CheckCanWeakGuideBubble() => false;
    public void WeakGuideClickBubble(MergeItem bubble) { }
    public void WeakGuideOpenBubble() { }
    public bool CheckCanWeakGuideUseMaker() => false;
    public bool CheckCanWeakGuideUseMakerStep2(MergeItem maker) => false;
    public void GuideWeakGuideUseMaker(int step) { }
    public bool CheckCanWeakGuideBuyEnergy() => false;
    public void ShowWeakGuideBuyEnergy() { }

    /// <summary>The maker that the use-maker hint points at; null while that hint is not shown.</summary>
    public MergeItem? weakGuideUseMakerItem { get; set; }

    /// <summary>The clock of the idle hints. The merge scene calls it every frame.</summary>
    public void OnUpdate(float delta) { }
}
