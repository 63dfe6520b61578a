using Tarnmere.Game.Activities.Kitchen;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Guide;

// The guide of the dice kitchen: the poster's button, one roll, then the help window.
public sealed partial class GuideManager
{
    const int KitchenRollDialog = 47;

    Tween? _kitchenHelp;

    public void ShowKitchenOrderGuide_Open(Node okButton)
    {
        mCurOnceGuide = OnceGuideFlag.KitchenOrderGuide;
        ResetUI();
        _pendingStep = Node.After(0.5f, () => Show(new GuideStep(okButton) { Dims = false, FingerOffset = new Vector2(150, 0) }));
    }

    public void ShowGuideKitchenOrder_Roll(Node rollButton) => Show(new GuideStep(rollButton) { Dialog = KitchenRollDialog, DialogY = -150 });

    /// <summary>Lets the player watch the roll, then opens the help window and ends the guide. Further rolls do not restart the wait.</summary>
    public void ShowGuideKitchenOrder_Desc()
    {
        if (_kitchenHelp != null) return;
        ResetUI();
        _kitchenHelp = Node.After(4.5f, () =>
        {
            _kitchenHelp = null;
            KitchenOrderGameWnd.Current?.ShowHelpWnd();
            if (InOnceGuide(OnceGuideFlag.KitchenOrderGuide)) FinishCurrentOnceGuide();
        });
    }

    /// <summary>The kitchen's time is over: the guide ends unsaved, so that its mask does not cover the closing poster.</summary>
    public void StopKitchenOrderGuide()
    {
        if (!InOnceGuide(OnceGuideFlag.KitchenOrderGuide)) return;
        _kitchenHelp?.Kill();
        (_kitchenHelp, mCurOnceGuide) = (null, OnceGuideFlag.None);
        CloseRT();
    }
}
