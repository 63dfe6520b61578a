using RedPoint;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Schedule;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>The home button of the merge pass, with its experience bar and the number of rewards to claim.</summary>
public sealed class MergePassIcon : ActivityIcon<MergePassActivityData>
{
    Image mExpSlider = null!;
    Label mExpText = null!;

    protected override ActivityType Activity => ActivityType.PassAct;
    protected override string RedPointPath => ConstData.kMergePassRoot;
    protected override MessageType[] CountMessages => [MessageType.MergePassExpChange];

    protected override int CountOf(MergePassActivityData data) => RedPointManager.Inst.GetRedPointCount(ConstData.kMergePassRoot);

    protected override void Show(MergePassActivityData data)
    {
        base.Show(data);
        PassBar.Show(mExpSlider, mExpText, data.Exp, data.GetLevelUpExp(-1));
    }
}
