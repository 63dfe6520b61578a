using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Data;

// The player's counters. Nothing here saves: the caller saves a payment together with what it buys.
public sealed partial class PlayerDataManager
{
    public int GetPlayerMoneyCount(AttrType type) => mPlayerData.mPlayerMoney.GetValueOrDefault(type);

    /// <summary>Changes a counter, with its consequences: level-ups, the energy timer. Callers that spend check the balance first.</summary>
    public void AddMoney(int addNum, AttrType attr, bool RefreshUI)
    {
        // Several points are due only when the machine has slept. A change that comes before the clock has added them would lose them.
        if (attr == AttrType.energy && mPlayerData.NextRecoverEnergy != default && mPlayerData.DueEnergy() > 1) TryRecoverEnergy();
        ChangeMoney(addNum, attr, RefreshUI);
    }

    void ChangeMoney(int change, AttrType attr, bool refreshUI)
    {
        mPlayerData.mPlayerMoney[attr] = (int)Math.Clamp((long)GetPlayerMoneyCount(attr) + change, int.MinValue, int.MaxValue);
        if (attr == AttrType.energy) OnEnergyChanged(change);
        else if (attr == AttrType.exp) LevelUp();
        if (refreshUI) PublishChange(attr, change);
    }

    /// <summary>Spends gold, or shows a toast and returns false when there is too little.</summary>
    public bool TryCostGold(int price)
    {
        if (GetPlayerMoneyCount(AttrType.gold) < price)
        {
            GlobalFunc.PrintToBoard("LackOfGold");
            return false;
        }
        AddMoney(-price, AttrType.gold, RefreshUI: true);
        return true;
    }

    /// <summary>Spends gems, or shows a toast, starts the gem pop-up queue and returns false when there are too few.</summary>
    public bool TryCostGem(int price)
    {
        if (GetPlayerMoneyCount(AttrType.gem) >= price)
        {
            AddMoney(-price, AttrType.gem, RefreshUI: true);
            // A double click pays once.
            Pointer.IgnoreRepeatedPress();
            return true;
        }
        GlobalFunc.PrintToBoard("LackOfGem");
        if (!UIManager.IsBuilt) return false;
        if (!UIManager.Inst.IsWndOpen(WindowType.GemShopWnd)) TryOpenGemWnd(afterClose: false);
        if (!NeedPopEnergyQueue) UIManager.Inst.CloseWndWithOutAnim(WindowType.GetEnergyWnd);
        return false;
    }

    /// <param name="isShownAtOnce">The counter updates at once instead of waiting for flying icons.</param>
    internal static void PublishChange(AttrType attr, int change, bool isShownAtOnce = false)
    {
        var data = MessageDataPool<AttrChangedMessageData>.Inst.Get();
        data.SetData(attr, isShownAtOnce, change);
        MessageCenter.Inst.PublishMessage(MessageType.PlayerAttrChanged, data);
    }
}
