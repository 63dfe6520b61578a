using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

// Nothing here saves: the caller saves the buff together with the item that granted it.
public sealed partial class PlayerDataManager
{
    public bool IsInBuff(AttrType type) => mPlayerData.IsInBuff(type);

    /// <summary>When a buff ends; <see cref="DateTime.MinValue"/> when there is none.</summary>
    public DateTime GetBuffOverTime(AttrType type) => mPlayerData.mBuffInfo.GetValueOrDefault(type);

    /// <summary>Starts a buff or extends a running one.</summary>
    public void AddBuff(AttrType buffType, int seconds)
    {
        if (mPlayerData.AddBuff(buffType, seconds)) AddBuffInBag(buffType);
    }

    public void ClearBuff(AttrType type) => mPlayerData.ClearBuff(type);

    public void ClearBuffs()
    {
        mPlayerData.mBuffInfo.Clear();
        mPlayerData.mBuffStartTime.Clear();
    }

    /// <summary>Applies a starting buff to the items in the bag; those on the board receive a message.</summary>
    public void AddBuffInBag(AttrType type)
    {
        foreach (var item in GetMergeBagDatas())
            if (type == AttrType.GenFreeCD) item.GenCDBuff();
            else if (type == AttrType.MakerFreeCD) item.MakerCDBuff();
    }
}
