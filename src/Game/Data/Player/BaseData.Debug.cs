namespace Tarnmere.Game.Data.Player;

public sealed partial class BaseData
{
    /// <summary>Changes a counter without level-ups or the energy timer. For developers.</summary>
    public void DebugAddMoney(int mMoneyType, int v)
    {
        var attr = (AttrType)mMoneyType;
        mPlayerMoney[attr] = mPlayerMoney.GetValueOrDefault(attr) + v;
        PlayerDataManager.PublishChange(attr, 0, isShownAtOnce: true);
    }
}
