using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.UI;

public sealed partial class UIManager
{
    /// <summary>Presents an item that the player has for the first time, if it is a generator or a maker that works.</summary>
    public void TryOpenGotNewProp(MergeData? newData)
    {
        if (newData?.IsWorkable() == true) TryOpenWnd(WindowType.GetPropWnd, MiddleLayer, newData);
    }
}
