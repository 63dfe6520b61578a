using Tarnmere.Game.Core;
using Tarnmere.Game.Data.GiftPacks;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>Packs that wait to be shown, in the order in which they came.</summary>
    readonly List<int> needShowGiftPackIds = [];

    /// <summary>When packs were last looked for.</summary>
    DateTime lastTime;
    bool GiftPackIsFirstLoginInDay = true;

    /// <summary>Opens every pack whose turn has come.</summary>
    public void TryOpenAllGiftPack()
    {
        lastTime = Time.Now;
        foreach (var (type, _) in TableManager.Inst.mGiftPackGroupTable ?? []) GetGiftPackGroup(type).TryOpenNextGiftPack();
    }

    /// <summary>Lets the clock close packs, and look for new ones each day.</summary>
    public void OpenAllGiftPackCountdown()
    {
        TimerMgr.Inst.m_pClockTimer -= OnClockUpdate;
        TimerMgr.Inst.m_pClockTimer += OnClockUpdate;
    }

    public void OnClockUpdate()
    {
        mAllGiftPackData.CheckAllGiftEndTime();
        if (lastTime.Date != Time.Now.Date) TryOpenAllGiftPack();
    }

    /// <summary>Gives what a pack holds, and closes it. False when nothing was due.</summary>
    /// <param name="part">The half of a pack that comes in two: 0 or 1.</param>
    public bool GetGiftPackReward(int id, int part)
    {
        if (TableManager.Inst.GetGiftPackData(id) is not { } row) return false;
        var group = GetGiftPackGroup(row.Type);
        var rewards = row.RewardIDs ?? [];
        if (group.IsInTwoParts)
        {
            if (!group.SetClaimed(id, part)) return false;
            var (first, second) = GiftPackData.Split(row);
            rewards = part == 0 ? first : second;
        }
        group.CloseGiftPack(id);
        AddRewards(rewards, 1, false);
        Save(PlayerSaveDataEnum.PlayerBaseData);
        Save(PlayerSaveDataEnum.GiftPackData);
        return true;
    }

    public GiftPackGroupData GetGiftPackGroup(int type) => mAllGiftPackData.GetGiftPackGroup(type);

    /// <summary>Closes the open pack of a group, because the activity that it belongs to is over.</summary>
    public void CloseGiftGroup(int type)
    {
        if (GetGiftPackGroup(type) is { OpenPack: { } pack } group) group.CloseGiftPack(pack.ID);
    }

    /// <summary>The open pack of a group and when it ends. Without one: false, -1 and the minimum date.</summary>
    public bool GetOpenGiftPackData(int type, out int id, out DateTime end)
    {
        var pack = GetGiftPackGroup(type).OpenPack;
        (id, end) = pack == null ? (-1, default) : (pack.ID, pack.CloseTime);
        return pack != null;
    }

    public bool TryOpenGiftPack(int type) => GetGiftPackGroup(type).TryOpenGiftPackGroup();

    /// <summary>The number if it names a group, else 0.</summary>
    public int GetGiftPackType(int type) => Enum.IsDefined((GiftPackType)type) ? type : 0;

    /// <inheritdoc cref="GiftPackGroupData.CanGetReward"/>
    public bool CanGetReward(int type) => GetGiftPackGroup(type).CanGetReward();

    public void AddNeedShowGiftPack(int id)
    {
        if (!needShowGiftPackIds.Contains(id)) needShowGiftPackIds.Add(id);
    }

    public void RemoveNeedShowGiftPack(int id) => needShowGiftPackIds.Remove(id);

    /// <summary>The open packs that show themselves on the first visit of a day.</summary>
    public List<int> GetLoginOpenGiftPackIDs()
    {
        var ids = new List<int>();
        foreach (var (type, group) in mAllGiftPackData.AllGiftPackGroup)
            if (type > 0 && group.OpenPack is { } pack && TableManager.Inst.GetGiftPackData(pack.ID)?.NeedOpenPop == 1) ids.Add(pack.ID);
        return ids;
    }

    /// <summary>The pack to show next: on the first visit of a day any open one, then those that have just come.</summary>
    public bool TryGetNeedShowGiftPackID(out int id)
    {
        var isFirstQuestion = GiftPackIsFirstLoginInDay;
        GiftPackIsFirstLoginInDay = false;
        if (isFirstQuestion && mAllGiftPackData.IsFirstVisitOfDay() && GetLoginOpenGiftPackIDs() is { Count: > 0 } open)
        {
            id = Chance.Pick(open);
            return true;
        }
        id = needShowGiftPackIds.Count > 0 ? needShowGiftPackIds[0] : -1;
        return id >= 0;
    }
}
