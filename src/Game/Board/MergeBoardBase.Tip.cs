using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Board;

// The panel over a selected item that waits for something. No board has one yet.
public abstract partial class MergeBoardBase
{
    public virtual void RefreshBubbleTipUI() { }
    public void DoLeftTimeTipUI(UIInfo ui) { }
    protected virtual void PlayerTouch() { }
    protected void HideBubbleTip() { }
}
