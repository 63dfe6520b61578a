using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

// None of this saves: the item that brings a buff is saved together with it.
public sealed partial class PlayerDataManager
{
    public bool IsInBuff(AttrType type) => mPlayerData.IsInBuff(type);

    /// <summary>When a buff ends; the minimum date when there is none.</summary>
    public DateTime GetBuffOverTime(AttrType type) => mPlayerData.mBuffInfo.GetValueOrDefault(type);

    /// <summary>Starts a buff, or makes a running one last longer.</summary>
    public void AddBuff(AttrType buffType, int seconds)
    {
        if (mPlayerData.AddBuff(buffType, seconds)) AddBuffInBag(buffType);
    }

    /// <summary>Ends a buff.</summary>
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
