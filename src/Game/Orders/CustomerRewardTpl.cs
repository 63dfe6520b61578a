using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Orders;

/// <summary>One reward on a customer's card.</summary>
[Pooled("AboutMerge/Prefabs/CustomerRewardTpl", BoardOnly = true)]
public sealed class CustomerRewardTpl : UITpl
{
    const int CountUpSteps = 10;

    /// <summary>Icons have an empty margin, which may reach into the next tile.</summary>
    const float IconOverhang = 3;

    Group mCG = null!;
    MergeImage mIcon = null!;
    Label mNumText = null!;

    public int mRewardID, mRewardAmount;

    public void Bind(int id, int count)
    {
        (mRewardID, mRewardAmount) = (id, count);
        PlayerDataManager.Inst.TryVisibleItemInHandBook(id);
        Utils.SetSprite(mIcon, id);
        mNumText.SetNumber(count, "+");
    }

    /// <summary>Sets the tile's place in its row. In a narrow tile the icon shrinks too.</summary>
    public void Place(float centerX, float width)
    {
        (Node.Width, Node.Position) = (width, new Vector2(centerX, 0));
        mIcon.Node.Scale = new Vector2(Math.Min(1, (width + IconOverhang) / mIcon.Node.Width));
    }

    public void DoFade() => mCG.FadeTo(0, 0.2f);

    /// <summary>Counts the amount up to what a pleased customer pays.</summary>
    public IEnumerator<Wait> DoGoldBuffAnim(float buffRate)
    {
        var (before, after) = (mRewardAmount, (int)MathF.Floor(mRewardAmount * buffRate));
        yield return Wait.For(Node.ScaleTo(1.5f, 0.5f));
        for (var step = 1; step <= CountUpSteps; step++)
        {
            mNumText.SetNumber(before + (after - before) * step / CountUpSteps, "+");
            yield return Wait.NextFrame;
            yield return Wait.NextFrame;
        }
        mRewardAmount = after;
        yield return Wait.For(Node.ScaleTo(1, 0.5f));
    }

    /// <summary>Fades out and sends the reward to its counter. It has been granted before.</summary>
    public void FlyToCounter()
    {
        DoFade();
        switch ((AttrType)mRewardID)
        {
            case AttrType.exp: AnimHelper.DoGetExpAnim(Node, mRewardAmount, 0.3f, 0.6f); break;
            case AttrType.gold: AnimHelper.DoGetGoldAnim(Node, mRewardAmount, 0.3f, 0.6f); break;
            case AttrType.gem: AnimHelper.DoGetGemAnim(Node, mRewardAmount, 0.3f, 0.6f); break;
            case AttrType.energy: AnimHelper.DoGetEnergyAnim(Node, mRewardAmount, 0.3f, 0.6f); break;
            case AttrType.PotLid: AnimHelper.DoGetPotLidAnim(1, Node, 0.3f, 1); break;
            case AttrType.Fossil: AnimHelper.DoFossilAnim(3, Node, mRewardAmount, 10, 0.4f, 0.6f); break;
            default:
                if (PlayerDataManager.Inst.IdIsFishOrDec(mRewardID)) AnimHelper.DoGetFishItemAnim(mRewardID, Node, 1.5f);
                else if (mRewardID > ConstData.kAttrMaxID) AnimHelper.DoGetPropItemAnim(mRewardID, mRewardAmount, Node);
                break;
        }
    }

    public override void AddListener()
    {
        base.AddListener();
        mCG.Opacity = 1;
    }

    public override void RemoveListener()
    {
        Utils.UnLoadSprite(mIcon);
        base.RemoveListener();
    }

    public override void Recycle(Action? callback)
    {
        Node.KillTweens();
        base.Recycle(callback);
        ObjectPool<CustomerRewardTpl>.Inst.Release(this);
    }
}
