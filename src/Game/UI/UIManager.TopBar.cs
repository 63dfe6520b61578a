using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.TopBar;

namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    const string kTopUIPath = "Assets/AddressableAsset/Common/Prefabs/TopUI.prefab";

    /// <summary>The bar with the player's counters, to which rewards fly. Null until the player's progress has been read.</summary>
    public TopUI? mTopUI { get; internal set; }

    /// <summary>Makes the top bar, once and for the life of the game.</summary>
    public void InitUI()
    {
        if (mTopUI != null) return;
        if (!ResourceManager.Inst.Load<Template>(kTopUIPath, out var layout))
            throw new InvalidOperationException($"{kTopUIPath} is missing; without it the player sees no counters.");
        mTopUI = layout.Create<TopUI>(MiddleLayer);
        mTopUI.Init();
    }

    /// <summary>The counter of gold, gems or energy; null for everything else, and while there is no top bar.</summary>
    public UITopLine? GetTopUIPart(AttrType attr) => attr switch
    {
        AttrType.gold => mTopUI?.mGoldTopLine,
        AttrType.gem => mTopUI?.mGemTopLine,
        AttrType.energy => mTopUI?.mEnergyTopLine,
        _ => null,
    };

    /// <summary>Moves a part that a window has borrowed back into the top bar.</summary>
    public void ReturnToTopUI(AttrType attr)
    {
        var part = attr is AttrType.lv or AttrType.exp ? mTopUI?.mLevelLine.Node : GetTopUIPart(attr)?.Node;
        part?.SetParent(mTopUI!.mCounters);
    }
}
