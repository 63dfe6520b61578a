using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Offers;

/// <summary>An offer of the shop.</summary>
[Serializable]
public struct ShopItemInfo
{
    public int ID;

    /// <summary>The item's icon and its folder.</summary>
    public SerializeStrVector2 PicName;
    public int HasBoughtTime;
    public int AllCanBought;

    /// <summary>In gems.</summary>
    public int Price;
}
