using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Guide;

namespace Tarnmere.Game.Home;

// The tips that follow the first change of aquarium.
public sealed partial class HomeWnd
{
    const string FishBowlTipsAddress = "Assets/AddressableAsset/Guide/Prefabs/GuideFishBowlTips.prefab";

    Node FishTankTipsParent = null!;
    GuideFishBowlTips? guideFishBowlTips;
    bool needShowGuideFishBowlTips;

    /// <summary>Creates the tips, still invisible; the pop-up run opens them.</summary>
    public void ShowFishBowlTips()
    {
        if (guideFishBowlTips != null || !Load<Template>(FishBowlTipsAddress, out var layout)) return;
        guideFishBowlTips = layout.Create<GuideFishBowlTips>(FishTankTipsParent);
        guideFishBowlTips.AddBtnCallback(DestroyGuideFishBowlTips);
        needShowGuideFishBowlTips = true;
    }

    IEnumerator<Wait> OpenFishBowlTips()
    {
        if (!needShowGuideFishBowlTips || guideFishBowlTips == null) yield break;
        // Only now: until here the button has to slide with its panel.
        guideFishBowlTips.SetChild(mFishTankBtn.Node);
        yield return Wait.For(guideFishBowlTips.ShowOpen());
        needShowGuideFishBowlTips = false;
    }

    void DestroyGuideFishBowlTips()
    {
        if (lockBtn || guideFishBowlTips is not { } tips) return;
        guideFishBowlTips = null;
        mFishTankBtn.Node.SetParent(mBotAnchor.Node, keepPlace: false);
        tips.Hide(() =>
        {
            tips.Node.Destroy();
            UnLoad(FishBowlTipsAddress);
        });
    }
}
