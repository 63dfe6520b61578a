using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Home.Glass;

// The banner of the clean glass, from whose tiles the reward flies to the counters.
public sealed partial class WipeGlasses
{
    Group mCompleteTf = null!;
    Label mEnergyAmount = null!, mGoldAmount = null!, mGemAmount = null!;

    Label AmountOf(AttrType attr) => attr switch { AttrType.energy => mEnergyAmount, AttrType.gem => mGemAmount, _ => mGoldAmount };

    IEnumerator<Wait> ShowRewards(SerializeVector2[] rewards)
    {
        foreach (var reward in rewards) AmountOf((AttrType)reward.x).SetNumber(reward.y);
        mCompleteTf.Node.ScaleTo(1, 0.6f).Ease(Ease.OutBack);
        SoundManager.Inst.PlaySound(ConstData.kSound_OpenBounds);
        HomeWnd.ShowTopBar();
        foreach (var reward in rewards)
        {
            yield return Wait.Seconds(0.2f);
            Fly((AttrType)reward.x, reward.y);
        }
        yield return Wait.Seconds(0.8f);
        mCompleteTf.FadeTo(0, 0.5f);
        mCompleteTf.Node.MoveYTo(100, 0.5f);
        yield return Wait.Seconds(1.4f);
    }

    void Fly(AttrType attr, int amount)
    {
        var tile = AmountOf(attr).Node;
        switch (attr)
        {
            case AttrType.gold: AnimHelper.DoGetGoldAnim(tile, amount, 0.3f, 0.6f); break;
            case AttrType.gem: AnimHelper.DoGetGemAnim(tile, amount, 0.4f, 0.6f); break;
            case AttrType.energy: AnimHelper.DoGetEnergyAnim(tile, amount, 0.3f, 0.6f); break;
        }
    }
}
