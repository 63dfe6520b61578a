using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.GiftPacks;

// When a pack comes and when it goes.
public partial class GiftPackData
{
    /// <summary>When a pack may come again that comes only once.</summary>
    static readonly DateTime Never = new(2099, 1, 1);

    public GiftPackData(int id, int type) => (ID, Type) = (id, type);

    /// <summary>The activity without which the pack does not come.</summary>
    protected virtual ActivityType Activity => (GiftPackType)Type switch
    {
        GiftPackType.KitchenOrderGame => ActivityType.KitchenOrderGame,
        GiftPackType.Miner => ActivityType.MergeMiners,
        GiftPackType.Monopoly => ActivityType.MonoPoly,
        _ => ActivityType.UnKnowActivity,
    };

    protected GiftPackTableData? Row => TableManager.Inst.GetGiftPackData(ID);

    /// <summary>Ends the pack and decides when it may come again. False when it has to stay.</summary>
    public virtual bool CloseSelf()
    {
        NextCanOpenTime = Row is { } row ? NextAfter(row) : default;
        IsOpen = false;
        PlayerDataManager.Inst.RemoveNeedShowGiftPack(ID);
        return true;
    }

    public virtual void Open()
    {
        if (Row is not { } row) return;
        CloseTime = Time.Now.AddHours(row.Duration);
        IsOpen = true;
        if (row.NeedOpenPop == 1) PlayerDataManager.Inst.AddNeedShowGiftPack(ID);
    }

    public virtual bool CanOpen()
    {
        if (Row is not { } row || IsOpen || row.Show == 0 || PlayerDataManager.Inst.GetPlayerLevel() < row.OpenLevel) return false;
        // After the clock was set back a pack stays away no longer than from now on.
        if (NextCanOpenTime > NextAfter(row)) NextCanOpenTime = NextAfter(row);
        return Time.Now >= NextCanOpenTime && NextCanOpenTime != Never && Seasons.IsNow(row.StartTime, row.OpenDays) && HasActivityFor(row.Duration);
    }

    /// <summary>Notes a part as given. False when it cannot be given now.</summary>
    /// <param name="part">0 or 1; a plain pack has only one.</param>
    public virtual bool SetClaimed(int part) => true;

    /// <summary>The rewards of a pack that comes in two parts. The first part gets the odd one.</summary>
    public static (SerializeVector2[] First, SerializeVector2[] Second) Split(GiftPackTableData row)
    {
        var rewards = row.RewardIDs ?? [];
        var firstHalf = (rewards.Length + 1) / 2;
        return (rewards[..firstHalf], rewards[firstHalf..]);
    }

    /// <summary>Whether its time is over.</summary>
    public bool CheckTimeEnd() => Time.Now >= CloseTime;

    static DateTime NextAfter(GiftPackTableData row) => row.OpenInterval < 0 ? Never : Time.Now.Date.AddDays(row.OpenInterval);

    bool HasActivityFor(int hours) =>
        Activity == ActivityType.UnKnowActivity
        || PlayerDataManager.Inst.TryGetActivityData<BaseActivityData>(Activity, out var activity)
        && activity.IsOpening() && activity.NextStateTime - Time.Now >= TimeSpan.FromHours(hours);
}
