namespace Tarnmere.Game.Data.Items;

/// <summary>An event of an item, for its view. Valid only during the callback: the item reuses the record.</summary>
public sealed class UIInfo
{
    public UIInfoType type;

    /// <summary>Their meaning is documented at each <see cref="UIInfoType"/>.</summary>
    public float param, param2;
}
