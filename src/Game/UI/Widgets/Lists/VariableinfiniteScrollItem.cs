using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.UI.Widgets.Lists;

/// <summary>A component on an item of a <see cref="VariableinfiniteScroll"/> that is given the item's index.</summary>
public abstract class VariableinfiniteScrollItem : AssetBehaviour
{
    /// <summary>The index that it shows; -1 before the first one.</summary>
    public int selfIndex { get; private set; } = -1;

    internal void RefreshData(int index) => selfIndex = index;
}
