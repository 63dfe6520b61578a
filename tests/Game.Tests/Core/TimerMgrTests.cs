using Tarnmere.Game.Core;

namespace Tarnmere.Game.Tests.Core;

public class TimerMgrTests : EngineFixture
{
    readonly List<string> _rung = [];

    [Fact]
    public void ATimerRingsOnceAtItsTimeAndStandsStillWithTheGame()
    {
        Assert.Equal(101, Start("a", 0.5f));
        Frames(4, 0.1);
        Time.Scale = 0;
        Frames(9, 0.1);
        Assert.Empty(_rung);
        Time.Scale = 1;
        Frames(9, 0.101);
        Assert.Equal(["a"], _rung);
        Assert.Equal(102, Start("b", 1));
    }

    [Fact]
    [ExpectsError("broken")]
    public void ACallMayStopOtherTimersStartNewOnesAndFail()
    {
        var stopped = 0;
        TimerMgr.Inst.AddTimer(new TimerUnit(0, () =>
        {
            TimerMgr.Inst.KillTimer(stopped);
            Start("new", 0);
            throw new InvalidOperationException("broken");
        }));
        stopped = Start("stopped", 0);
        Start("next", 0);
        Frame();
        Assert.Equal(["next"], _rung);
        Frame();
        Assert.Equal(["next", "new"], _rung);
        Assert.Single(Logged);
    }

    [Fact]
    [ExpectsError("broken")]
    public void TheClockBeatsOnceASecondAndDropsTheRest()
    {
        var beats = 0;
        TimerMgr.Inst.m_pClockTimer += () => throw new InvalidOperationException("broken");
        TimerMgr.Inst.m_pClockTimer += () => beats++;
        // 1.2 seconds, and 1.2 again: not after 2.
        Frames(7, 0.3);
        Assert.Equal(1, beats);
        Frame(0.3);
        Assert.Equal(2, beats);
    }

    [Fact]
    public void ATimerAddedAgainFiresAgain()
    {
        var calls = 0;
        var timer = new TimerUnit(0.1f, () => calls++);
        for (var i = 0; i < 2; i++)
        {
            TimerMgr.Inst.AddTimer(timer);
            Run(0.2);
        }
        Assert.Equal(2, calls);
    }

    [Fact]
    public void ANewDayIsPublishedOnceAndNotWhenTheDateIsSetBack()
    {
        Clock.SetNow(new DateTimeOffset(2027, 12, 31, 23, 59, 59, TimeSpan.Zero));
        Host.ClockGuard = new SetBackGuard(Clock, Host.Preferences);
        var days = new Counter();
        MessageCenter.Inst.AddListener(MessageType.NextDay, days);
        _ = TimerMgr.Inst;
        Frame(0.5);
        Assert.Equal(0, days.Count);
        Frame(0.6);
        Frame();
        Assert.Equal(1, days.Count);

        Clock.SetNow(Clock.Now.AddDays(-3));
        Frame();
        Clock.SetNow(Clock.Now.AddDays(3));
        Frame();
        Assert.Equal(1, days.Count);
        Clock.SetNow(Clock.Now.AddDays(366));
        Frame();
        Assert.Equal(2, days.Count);
    }

    [Theory]
    [InlineData("Mon, 01 Mar 2027 09:30:00 GMT", "2027-03-01 11:30")]
    [InlineData("Mon, 01 Mar 2027 09:30:00 GMT+0000", "2027-03-01 11:30")]
    [InlineData("Mon, 01 Mar 2027 09:30:00 +0100", "2027-03-01 10:30")]
    [InlineData("2027-03-01 09:30", "2027-03-01 09:30")]
    [InlineData("soon", "0001-01-01 00:00")]
    public void TheDateOfAServerBecomesLocalTime(string text, string local)
    {
        Clock.SetNow(new DateTimeOffset(2027, 3, 1, 0, 0, 0, TimeSpan.FromHours(2)));
        Assert.Equal(local, $"{TimerMgr.GMT2Local(text):yyyy-MM-dd HH:mm}");
    }

    [Fact]
    public void AServerIsAskedForItsTime()
    {
        var folder = Directory.CreateTempSubdirectory("time").FullName;
        File.WriteAllText(Path.Combine(folder, "now"), "");
        using var server = new LoopbackServer(folder);
        Host.Preferences.Set("TimeServer", server.Address + "now");
        DateTime? time = null;
        TimerMgr.Inst.getServerTime(answer => time = answer);
        for (var i = 0; i < 2000 && time == null; i++)
        {
            Thread.Sleep(5);
            Frame();
        }
        Assert.True(time > new DateTime(2025, 1, 1));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void BeatsTimersAndMessagesAllocateNothing()
    {
        TimerMgr.Inst.m_pClockTimer += static () => { };
        MessageCenter.Inst.AddListener(MessageType.LevelUp, new Counter());
        Start("far", 1e6f);
        Frames(10, 0.3);
        Assert.Equal(0, Allocated(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                var level = MessageDataPool<IntMessageData>.Inst.Get();
                level.SetData(i);
                MessageCenter.Inst.PublishMessage(MessageType.LevelUp, level);
                Frame(0.3);
            }
        }));
    }

    int Start(string name, float seconds) => TimerMgr.Inst.AddTimer(new TimerUnit(seconds, () => _rung.Add(name)));

    void Frames(int count, double seconds)
    {
        for (var i = 0; i < count; i++) Frame(seconds);
    }

    sealed class Counter : IMessage
    {
        public int Count;

        public void OnReceive(MessageType type, MessageData? data) => Count++;
    }
}
