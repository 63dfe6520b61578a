namespace Tarnmere.Game.Data.Items;

/// <summary>An event of an item, for its view. Read it while it is being told: an item uses the same record again.</summary>
public sealed class UIInfo
{
    public UIInfoType type;

    /// <summary>What they mean stands at each <see cref="UIInfoType"/>.</summary>
    public float param, param2;
}
