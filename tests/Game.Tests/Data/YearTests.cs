using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data;

/// <summary>A year with the tables that the game comes with.</summary>
public sealed class YearTests : EngineFixture, IMessage
{
    const int Days = 366;

    readonly Dictionary<MessageType, int> _heard = [];

    static PlayerDataManager Player => PlayerDataManager.Inst;

    [Fact]
    public void AYearRunsEveryKindOfActivityAndEveryDailyRenewal()
    {
        Begin();
        var (gifts, packs) = (0, 0);
        HashSet<ActivityType> played = [];
        var start = Clock.Now.Date;
        for (var visit = 0; visit < Days * 8; visit++)
        {
            Clock.SetNow(new DateTimeOffset(start.AddHours(visit * 3 + 0.5), TimeSpan.Zero));
            for (var i = 0; i < 4; i++) Frame(0.3);
            Player.GetDailyGiftDatas();
            if (Player.GetDailyReward(false, out _, out _)) gifts++;
            packs += TakePacks();
            // What the windows of the activities do: one shows that it opens, one that it is over.
            foreach (var activity in Player.mActivityGroupData.ActivityGroupDic!.Values.ToList())
            {
                if (activity.IsOpening()) played.Add(activity.Type);
                if (activity.State is ActivityState.PreOpen or ActivityState.OpenTimeEnd) activity.ToNextState();
            }
        }
        Assert.Empty(Logged);
        Assert.Equal((Days, Days, Days * 3), (gifts, _heard[MessageType.RefreshDailyShop], _heard[MessageType.RefreshHotSellShop]));
        Assert.Equal(Enum.GetValues<ActivityType>().Skip(1), played.Order());
        Assert.InRange(packs, Days / 5, Days);
    }

    void IMessage.OnReceive(MessageType type, MessageData? data) => _heard[type] = _heard.GetValueOrDefault(type) + 1;

    void Begin()
    {
        Host.ReadShippedTables();
        MessageCenter.Inst.AddListener(MessageType.RefreshDailyShop, this);
        MessageCenter.Inst.AddListener(MessageType.RefreshHotSellShop, this);
        Clock.SetNow(new DateTimeOffset(2027, 9, 1, 0, 0, 0, TimeSpan.Zero));
        Player.mPlayerData.mPlayerMoney[AttrType.lv] = 12;
        Player.OnLoadDataComplete();
        Player.CheckUpdateData();
    }

    static int TakePacks()
    {
        var taken = 0;
        foreach (var type in TableManager.Inst.mGiftPackGroupTable!.Keys)
        {
            if (!Player.GetOpenGiftPackData(type, out var id, out _)) continue;
            Player.GetGiftPackReward(id, 0);
            if (Player.GetGiftPackGroup(type).IsInTwoParts) Player.GetGiftPackReward(id, 1);
            taken++;
        }
        return taken;
    }
}
