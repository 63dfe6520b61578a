using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Home.Glass;

// The banner of the clean glass, from whose tiles the reward flies to the counters.
public sealed partial class WipeGlasses
{
    Group mCompleteTf = null!;
    RewardRow mRewardTf = null!;

    IEnumerator<Wait> ShowRewards(SerializeVector2[] rewards)
    {
        mRewardTf.Show(rewards);
        SoundManager.Inst.PlaySound(ConstData.kSound_OpenBounds);
        HomeWnd.ShowTopBar();
        yield return Wait.For(mCompleteTf.Node.ScaleTo(1, 0.6f).Ease(Ease.OutBack));
        yield return Wait.For(mRewardTf.Fly(0.2f));
        yield return Wait.Seconds(0.8f);
        mCompleteTf.FadeTo(0, 0.5f);
        mCompleteTf.Node.MoveYTo(100, 0.5f);
        yield return Wait.Seconds(0.8f);
        mRewardTf.Clear();
    }
}
