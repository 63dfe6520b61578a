using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>Shows the icon of an item, which it loads by name. <see cref="Utils"/> sets and clears it.</summary>
public class MergeImage : Image
{
    /// <summary>Name and folder of the icon that is wanted, also while it is still on its way. Empty when there is none.</summary>
    public SerializeStrVector2 spriteName;

    /// <summary>The handle of that icon's load.</summary>
    public AddressableAnsycData<Sprite>? AddressableData;

    // The load has ended with the use, so the name must not count as shown. A picture from the layout stays.
    protected override void OnUseEnded()
    {
        if (spriteName.x != null) Utils.UnLoadSprite(this);
    }

    protected override void OnDestroy() => Utils.UnLoadSprite(this);
}
