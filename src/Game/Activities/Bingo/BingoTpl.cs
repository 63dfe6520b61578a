using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Board;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Activities.Bingo;

/// <summary>A cell in the window of the bingo card.</summary>
[Pooled("BingoGame/Prefabs/BingoTpl", BoardOnly = true)]
public sealed class BingoTpl : UITpl, IMessage
{
    MergeImage mIcon = null!;
    RigView mStateSpine = null!;
    Node mSubmitBtn = null!, mFinishTag = null!, mLinedTag = null!;
    Button mSelfBtn = null!;
    bool _isStale;

    public BingoItemData mData { get; private set; } = null!;

    public void SetData(BingoItemData cell)
    {
        mData = cell;
        Utils.SetSprite(mIcon, cell.ID);
        Own(MessageCenter.Inst.Listen(this, MessageType.MergeItemsChanged, MessageType.AddProduction, MessageType.RemoveProduction));
        FlushUI();
    }

    public void FlushUI()
    {
        _isStale = mStateSpine.Node.Active = false;
        (mFinishTag.Active, mLinedTag.Active, mIcon.Node.Active) = (mData.HasFinish, mData.HasLined, !mData.HasFinish);
        mSubmitBtn.Active = !mData.HasFinish && MergeHelper.CheckInMap(mData.ID, includeMaking: false);
    }

    /// <summary>Only sets a flag: the board is in the middle of the change.</summary>
    public void OnReceive(MessageType type, MessageData? data) => _isStale = true;

    /// <summary>Looks finished, whatever its cell says, until the next <see cref="FlushUI"/>.</summary>
    public void ShowAsFinished() => (mFinishTag.Active, mLinedTag.Active, mIcon.Node.Active, mSubmitBtn.Active) = (true, false, false, false);

    /// <summary>Flashes and turns golden.</summary>
    public void Shining()
    {
        mStateSpine.Node.Active = true;
        mStateSpine.Restart();
        mStateSpine.Play("AB");
        Node.After(0.1f, () => mLinedTag.Active = true);
        Node.PunchScale(0.15f, 0.4f);
    }

    /// <summary>Turns into a star while a copy of its item flies to <paramref name="dest"/>.</summary>
    public void FlyToDest(Node dest, Action done)
    {
        var item = mIcon.Node.CopyLook(dest);
        ShowAsFinished();
        item.MoveTo(Vector2.Zero, 1).Ease(Ease.InSine).Then(() =>
        {
            item.Destroy();
            done();
        });
    }

    public override void Recycle(Action? callback)
    {
        Utils.UnLoadSprite(mIcon);
        base.Recycle(callback);
        ObjectPool<BingoTpl>.Inst.Release(this);
    }

    protected override void Init() => Own(mSelfBtn.Clicked.Listen(OnClickSubmitPre));

    protected override void OnUpdate()
    {
        if (_isStale && !mFinishTag.Active) FlushUI();
    }

    void OnClickSubmitPre()
    {
        if (!mData.HasFinish && Node.GetAbove<BingoWnd>() is { IsIdle: true }) BingoSubmitWnd.Open(mData, row: null);
    }
}
