using Tarnmere.Game.Core.Tables;

namespace Tarnmere.Game.Data.Saved;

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
