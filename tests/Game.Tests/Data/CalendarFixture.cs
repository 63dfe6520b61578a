using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Tests.Data.Tables;

namespace Tarnmere.Game.Tests.Data;

/// <summary>A player whose calendar a test turns forwards and back.</summary>
public abstract class CalendarFixture : TableFixture, IMessage
{
    readonly Dictionary<MessageType, int> _heard = [];

    protected static PlayerDataManager Player => PlayerDataManager.Inst;

    /// <summary>Goes to a local date and time ("2027-05-05 14:20"), as if the game had just come back to it.</summary>
    protected void GoTo(string time, int zone = 0) =>
        Clock.SetNow(new DateTimeOffset(DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture), TimeSpan.FromHours(zone)));

    /// <summary>A beat of the game's clock, after which the date is as it was.</summary>
    protected void Tick()
    {
        var now = Clock.Now;
        for (var i = 0; i < 4; i++) Frame(0.3);
        Clock.SetNow(now);
    }

    protected static void SetLevel(int level) => Player.mPlayerData.mPlayerMoney[AttrType.lv] = level;

    protected static int Gold => Player.GetPlayerMoneyCount(AttrType.gold);

    /// <summary>Counts the messages of these kinds from now on.</summary>
    protected void Listen(params MessageType[] types)
    {
        foreach (var type in types) MessageCenter.Inst.AddListener(type, this);
    }

    /// <summary>How many messages of a kind came since the last question.</summary>
    protected int Heard(MessageType type) => _heard.Remove(type, out var count) ? count : 0;

    public void OnReceive(MessageType type, MessageData? data) => _heard[type] = _heard.GetValueOrDefault(type) + 1;
}
