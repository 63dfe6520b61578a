using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Common;

/// <summary>The usual side panel: it opens the activity, and shows the time left and a count.</summary>
public abstract class ActivityPanel<TData> : HandlerInMerge where TData : BaseActivityData
{
    Button mBtn = null!;
    CountdownLabel mTimeTxt = null!;
    CountBadge mRedPoint = null!;

    /// <summary>Set by <see cref="Init"/>.</summary>
    protected TData? mSelfData;

    /// <summary>Messages after which the count is read again.</summary>
    protected virtual MessageType[] CountMessages => [];

    /// <summary>The number on the red dot.</summary>
    protected abstract int CountOf(TData data);

    public override void Init(BaseActivityData data)
    {
        mSelfData = (TData)data;
        mTimeTxt.Run(() => data.IsOpening() ? data.NextStateTime : default);
        Own(mBtn.Clicked.Listen(OnClickBtn));
        Own(MessageCenter.Inst.Listen(this, CountMessages));
        RefreshRedPoint();
    }

    public override void FlushAndShakeHandler()
    {
        RefreshRedPoint();
        base.FlushAndShakeHandler();
    }

    public override void OnReceive(MessageType type, MessageData? data) => RefreshRedPoint();

    public void RefreshRedPoint() => mRedPoint.Show(mSelfData == null ? 0 : CountOf(mSelfData));

    protected virtual void OnClickBtn()
    {
        if (mSelfData?.IsOpening() == true) ActivityList.Find(mSelfData.Type)?.OpenWindow();
    }
}
