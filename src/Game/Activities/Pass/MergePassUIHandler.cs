using RedPoint;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Schedule;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress.Effects;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>The side panel of the merge pass. Its bar counts up when a find lands; under a window it follows the pass at once.</summary>
public sealed class MergePassUIHandler : ActivityPanel<MergePassActivityData>
{
    Image mFillRT = null!;
    Label mNumTxt = null!;
    Node mFullText = null!;
    RigView mBag = null!, mLevelUpFx = null!;
    int curLevel, curMaxExp, toLevel, toExp;
    float curExp;

    /// <summary>Experience per second of the count-up.</summary>
    float mSpeed;

    /// <summary>The bar is counting up.</summary>
    public bool IsInAnim { get; private set; }

    protected override MessageType[] CountMessages => [MessageType.MergePassExpChange];

    static bool IsUnderWindow => UIManager.Inst.CurWnd != null;

    public override void Init(BaseActivityData data)
    {
        base.Init(data);
        Own(FlightTargets.Add(FlightGoal.PassPoints, mDestTf, OnLanded));
        RedPointManager.Inst.RegistCallBack(ConstData.kMergePassRoot, OnRedPointChanged);
        FlushUI(withAnim: false, 0);
    }

    /// <param name="addNum">What has landed. It sets the speed, so that any drop takes about a second.</param>
    public void FlushUI(bool withAnim, int addNum)
    {
        if (mSelfData == null) return;
        (toLevel, toExp) = (mSelfData.CurLevel, mSelfData.Exp);
        if (withAnim)
        {
            mSpeed = Math.Max(addNum, 1);
            if (IsInAnim) return;
            IsInAnim = true;
            mBag.Play("play");
            mBag.Queue("idle", loop: true);
            return;
        }
        (curLevel, curExp, curMaxExp) = (toLevel, toExp, mSelfData.GetLevelUpExp(-1));
        FlushMergePassValue();
        RefreshRedPoint();
    }

    public override void FlushAndShakeHandler() => ObjectPool<GoldLineSpine>.Inst.Get(mDestTf)?.RandomPlay(AttrType.gold);

    public override void OnReceive(MessageType type, MessageData? data)
    {
        if (IsUnderWindow) FlushUI(withAnim: false, 0);
    }

    protected override int CountOf(MergePassActivityData data) => RedPointManager.Inst.GetRedPointCount(ConstData.kMergePassRoot);

    protected override void OnUpdate()
    {
        if (!IsInAnim) return;
        // What is left over at the top level is not counted.
        if (curMaxExp < 0 || curLevel >= toLevel && curExp >= toExp)
        {
            IsInAnim = false;
            RefreshRedPoint();
            if (CustomerHandler.HasSingle) CustomerHandler.Inst.TryToGenerateTaskOnTime();
            return;
        }
        curExp += mSpeed * Time.Delta;
        if (curLevel < toLevel && curExp >= curMaxExp)
        {
            mLevelUpFx.Play("loop");
            curExp -= curMaxExp;
            curLevel++;
            curMaxExp = mSelfData!.GetStageData(curLevel + 1)?.TargetNum ?? -1;
        }
        if (curLevel >= toLevel) curExp = Math.Min(curExp, toExp);
        FlushMergePassValue();
    }

    protected override void OnDestroy()
    {
        RedPointManager.Inst.UnRegistCallBack(ConstData.kMergePassRoot, OnRedPointChanged);
        base.OnDestroy();
    }

    void OnLanded(Landing find)
    {
        if (find.IsFirst) FlushUI(withAnim: true, find.Amount);
        FlushAndShakeHandler();
    }

    void OnRedPointChanged(int count)
    {
        if (IsUnderWindow) RefreshRedPoint();
    }

    void FlushMergePassValue() => mFullText.Active = !PassBar.Show(mFillRT, mNumTxt, curExp, curMaxExp);
}
