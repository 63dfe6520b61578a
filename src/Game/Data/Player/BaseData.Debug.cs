namespace Tarnmere.Game.Data.Player;

public sealed partial class BaseData
{
    /// <summary>Changes a counter without any of its rules. For the developers' tools.</summary>
    public void DebugAddMoney(int mMoneyType, int v)
    {
        var attr = (AttrType)mMoneyType;
        mPlayerMoney[attr] = mPlayerMoney.GetValueOrDefault(attr) + v;
        PlayerDataManager.PublishChange(attr, 0, isShownAtOnce: true);
    }
}
