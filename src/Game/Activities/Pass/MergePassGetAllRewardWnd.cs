using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Core;
using Tarnmere.Game.Progress;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>Lists what the settlement of the pass has paid.</summary>
public sealed class MergePassGetAllRewardWnd : FinalRewardsWnd
{
    protected override void OnInit()
    {
        base.OnInit();
        UIManager.Inst.CloseWnd(WindowType.MergePassLastChanceWnd);
    }

    [DataSet("seven")]
    void ShowSeven() => ShowSample(new(2010, 1), new(2, 45), new(3, 8), new(320030, 1), new(330032, 1), new(320090, 1), new(313002, 2));

    [DataSet("many")]
    void ShowMany() => ShowSample([new(12, 1), .. Enumerable.Range(0, 16).Select(static i => new SerializeVector2(320000 + i % 8 * 10, i + 1))]);

    void ShowSample(params SerializeVector2[] rewards) => SamplePlayer.Open(this, WindowType.MergePassGetAllRewardWnd, rewards);
}
