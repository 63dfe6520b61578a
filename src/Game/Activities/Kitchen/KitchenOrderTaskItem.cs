using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Kitchen;

/// <summary>One plate on the shelf of recipes: a gift while it is to come, the dish while it is cooked, covered once it is done.</summary>
public sealed class KitchenOrderTaskItem : Component
{
    public enum TaskItemState { Over, Cur, NotYet }

    Node mCur = null!, mGiftNormal = null!, mGiftFinal = null!;
    RigView mSpine = null!;
    Button mBtn = null!;

    public MergeImage mCurIcon = null!;

    /// <summary>Where the bubble with its rewards hangs.</summary>
    public Node mGiftTf = null!;

    public KitchenOrderTaskData? mData { get; private set; }
    public TaskItemState State { get; private set; } = TaskItemState.NotYet;

    public void Bind(int curLevel, KitchenOrderTaskData row, bool isLast, Action<KitchenOrderTaskItem> onClickPreview)
    {
        mData = row;
        (mGiftNormal.Active, mGiftFinal.Active) = (!isLast, isLast);
        Own(mBtn.Clicked.Listen(() => onClickPreview(this)));
        ChangeUI(curLevel);
    }

    public void ChangeUI(int curLevel)
    {
        var (before, index) = (State, mData?.Index);
        State = index < curLevel ? TaskItemState.Over : index == curLevel ? TaskItemState.Cur : TaskItemState.NotYet;
        if (before == TaskItemState.Cur && State == TaskItemState.Over) ChangeToOver();
        else FlushUI();
    }

    void FlushUI()
    {
        mBtn.Node.Active = State == TaskItemState.NotYet;
        mCur.Active = !mBtn.Node.Active;
        mCurIcon.Node.Active = State == TaskItemState.Cur;
        if (State == TaskItemState.Cur) DishPicture.Show(mCurIcon, mData!.ProcdutionID);
        if (mCur.Active) mSpine.Play(State == TaskItemState.Cur ? "star_loop" : "end_loop", loop: true);
    }

    void ChangeToOver()
    {
        mSpine.Play("play");
        mSpine.Queue("end_loop", loop: true);
        SoundManager.Inst.PlaySound(ConstData.kSoundPath_ShovelBroken);
        mCurIcon.FadeTo(0, 0.3f).Delay(0.3f);
    }
}
