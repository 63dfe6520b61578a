using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Schedule;

// Its life: it waits until the player has seen it open, runs for some days, waits until its last rewards are taken, rests
// until the next day and makes room. The clock or a window causes each change, which is published.
public partial class BaseActivityData : IActivityData
{
    /// <summary>Between two activities of a group, also when midnight is nearer.</summary>
    static readonly TimeSpan ShortestRest = TimeSpan.FromMinutes(5);

    /// <summary>The same when the player has already been away since the end.</summary>
    static readonly TimeSpan RestAfterReturn = TimeSpan.FromSeconds(30);

    /// <summary>Fills a new activity with its levels and prizes. Called once, before <see cref="InitData"/>.</summary>
    public virtual void InitInfo() { }

    public virtual void InitData(ActivityTableData row)
    {
        State = ActivityState.Release;
        IndexID = row.ID;
        Type = Utils.ToEnum<ActivityType>(row.Type);
        Group = row.Group;
    }

    /// <summary>Called when the game starts, and when the activity takes its place in a running game.</summary>
    public virtual void OnStartGame() { }

    /// <summary>Whether the activity can be played. One that the table has closed ends here.</summary>
    public virtual bool IsOpening()
    {
        if (State == ActivityState.Open && TableManager.Inst.TryGetActivityTableData(IndexID, out var row) && row.TemporaryClose == 1)
            ChangeState(ActivityState.Release);
        return State == ActivityState.Open;
    }

    public virtual void Save()
    {
        PlayerDataManager.Inst.SaveMergeData();
        PlayerDataManager.Inst.SavePlayerBase();
        PlayerDataManager.Inst.SaveActivityData();
    }

    public bool ToNextState() => ChangeState(NextState);

    /// <summary>The only way into another state. False, without a message, when the activity stays as it is.</summary>
    public virtual bool ChangeState(ActivityState state)
    {
        if (state == State) return false;
        switch (state)
        {
            case ActivityState.PreOpen:
                if (!PreOpen()) return false;
                break;
            case ActivityState.Open:
                if (!Open()) return false;
                break;
            case ActivityState.OpenTimeEnd:
                WaitingForComfirm();
                break;
            case ActivityState.Close:
                // Its successor may already be running: a late window must not bring the schedule to replace that one.
                if (State == ActivityState.Release) return false;
                Close();
                break;
            default:
                Release();
                break;
        }
        SendMessage();
        return true;
    }

    /// <summary>Puts the activity on the clock. What fell due while the game was closed happens at once.</summary>
    public virtual void StartCalculateTime()
    {
        if (State != ActivityState.Release) CheckChangeStateAct();
        LeaveClock();
        if (State != ActivityState.Release) TimerMgr.Inst.m_pClockTimer += CheckChangeStateAct;
    }

    /// <summary>Looks every second whether the next state is due.</summary>
    protected virtual void CheckChangeStateAct()
    {
        if (NextStateTime == default) return;
        LimitNextStateTime();
        if (Time.Now >= NextStateTime) ChangeState(NextState);
    }

    protected virtual bool PreOpen()
    {
        if (State != ActivityState.Release) return false;
        NextStateTime = default;
        State = ActivityState.PreOpen;
        NextState = ActivityState.Open;
        StartCalculateTime();
        return true;
    }

    protected virtual bool Open()
    {
        if (State != ActivityState.PreOpen) return false;
        if (!TableManager.Inst.TryGetActivityTableData(IndexID, out var row))
        {
            ChangeState(ActivityState.Release);
            return false;
        }
        State = ActivityState.Open;
        StartTime = Time.Now;
        NextState = ActivityState.OpenTimeEnd;
        NextStateTime = EndAfter(row.Duration);
        return true;
    }

    /// <summary>The time is over; the player still has to take the last rewards.</summary>
    protected virtual void WaitingForComfirm()
    {
        if (Time.Now.Date > NextStateTime.Date) IsDontWaitTimeForNextAct = true;
        NextStateTime = default;
        State = ActivityState.OpenTimeEnd;
        NextState = ActivityState.Close;
    }

    protected virtual void Close()
    {
        State = ActivityState.Close;
        NextState = ActivityState.Release;
        NextStateTime = IsDontWaitTimeForNextAct ? Time.Now + RestAfterReturn : Later(Tomorrow, Time.Now + ShortestRest);
        IsDontWaitTimeForNextAct = false;
    }

    protected virtual void Release()
    {
        State = ActivityState.Release;
        NextStateTime = default;
        LeaveClock();
    }

    protected virtual void SendMessage()
    {
        var message = MessageDataPool<ActivityMessageData>.Inst.Get();
        message.SetData(Type, State, Group, IndexID);
        MessageCenter.Inst.PublishMessage(MessageType.ActivityStateChange, message);
    }

    internal void LeaveClock()
    {
        if (!TimerMgr.IsSingleEmpty) TimerMgr.Inst.m_pClockTimer -= CheckChangeStateAct;
    }

    /// <summary>After the clock was set back no state lasts longer than if it had begun now.</summary>
    void LimitNextStateTime()
    {
        var latest = State switch
        {
            ActivityState.Open when TableManager.Inst.TryGetActivityTableData(IndexID, out var row) => EndAfter(row.Duration),
            ActivityState.Close => Tomorrow + ShortestRest,
            _ => NextStateTime,
        };
        if (NextStateTime > latest) NextStateTime = latest;
    }

    /// <summary>Days end at midnight, however late the first one began.</summary>
    static DateTime EndAfter(int days) => days > 0 ? Time.Now.Date.AddDays(days) : Time.Now;

    static DateTime Tomorrow => Time.Now.Date.AddDays(1);

    static DateTime Later(DateTime a, DateTime b) => a > b ? a : b;
}
