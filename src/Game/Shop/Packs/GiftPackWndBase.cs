using Tarnmere.Engine.Animation;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Board.Info;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Progress;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Shop.Packs;

/// <summary>Shows a gift pack and hands it out. Its parameter is the pack's table row.</summary>
/// <remarks>
/// A pack is granted once for each time that it opens: a window that comes up for a pack that is no longer open closes itself. One
/// that runs out while it is shown may still be taken.
/// </remarks>
public abstract class GiftPackWndBase : BaseWindow
{
    const float TileInterval = 0.25f, TileSpacing = 10, LargestTileScale = 1.1f;

    readonly List<GiftRewardTpl> mtpls = [];
    ButtonExtension mPackBtn = null!;
    CountdownLabel mTime = null!;
    Node mTimeObj = null!, mRewardLayout = null!;
    GiftPackTableData? mData;
    int _flown;
    bool _isGranted;

    /// <summary>Null where the background brings them.</summary>
    protected Button? mCloseBtn;

    /// <inheritdoc cref="mCloseBtn"/>
    protected Label? mName;

    static PlayerDataManager Player => PlayerDataManager.Inst;

    public override bool NeedQueue => true;

    public override void SetData(object obj)
    {
        if (_isGranted) return;
        ClearTiles();
        mData = null;
        if (obj is not GiftPackTableData row) return;
        Player.RemoveNeedShowGiftPack(row.ID);
        if (!Player.GetOpenGiftPackData(Player.GetGiftPackType(row.Type), out var openId, out var closeTime) || openId != row.ID) return;
        mData = row;
        ShowPicture(row);
        mName?.Key = row.Title;
        ShowTiles(row.RewardIDs ?? []);
        mTimeObj.Active = true;
        mTime.Run(closeTime, () => mTimeObj.Active = false);
    }

    /// <summary>Loads what differs from pack to pack, beside title and rewards.</summary>
    protected virtual void ShowPicture(GiftPackTableData row) { }

    protected override void OnInit()
    {
        if (mCloseBtn != null) Own(mCloseBtn.Clicked.Listen(ClickClose));
        Own(mPackBtn.Clicked.Listen(OnPackGranted));
        mPackBtn.RegisterPointer(SetPackBtnAnim);
        mWindowContent!.Active = mData != null;
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Also when opening it once more has cancelled the close after the grant.
        if (mData == null || _isGranted && _flown == mtpls.Count) UIManager.Inst.CloseWnd(Type);
    }

    protected override void OnCloseWnd()
    {
        if (!_isGranted) UIManager.Inst.CloseWnd(Type);
    }

    protected override void OnRecycleCore()
    {
        base.OnRecycleCore();
        // The counters wait for these tiles.
        while (_isGranted && _flown < mtpls.Count) mtpls[_flown++].FlyToDest();
        ClearTiles();
        // In the next frame, when this window is gone: the next offer may need one of the same type.
        UIManager.Inst.Node.After(0, ContinueOffers);
    }

    static void ContinueOffers()
    {
        if (Player.NeedPopEnergyQueue) Player.TryOpenEnergyWnd(afterClose: true);
        if (Player.NeedPopGemQueue) Player.TryOpenGemWnd(afterClose: true);
    }

    void SetPackBtnAnim(bool isReleased) => mPackBtn.Node.Get<Animator>()?.Enabled = isReleased;

    void ShowTiles(SerializeVector2[] rewards)
    {
        var pitch = (mRewardLayout.Width + TileSpacing) / Math.Max(rewards.Length, 1);
        foreach (var (i, reward) in rewards.Index())
        {
            if (ObjectPool<GiftRewardTpl>.Inst.Get(mRewardLayout) is not { } tile) continue;
            var scale = Math.Min(LargestTileScale, (pitch - TileSpacing) / tile.Node.Width);
            tile.Node.Scale = new Vector2(scale);
            tile.Node.Position = new Vector2((i - (rewards.Length - 1) / 2f) * (tile.Node.Width * scale + TileSpacing), 0);
            tile.SetData(reward);
            tile.m_btn.Enabled = reward.x > ConstData.kAttrMaxID && !tile.IsFish;
            tile.AddClickListener(() => DetailInfoWnd.Open(reward.x));
            mtpls.Add(tile);
        }
    }

    void ClearTiles()
    {
        foreach (var tile in mtpls) tile.Recycle();
        mtpls.Clear();
    }

    void OnPackGranted()
    {
        if (_isGranted || mData == null || !IsOpen) return;
        _isGranted = true;
        Player.ClosePopEnergyQueue();
        Player.ClosePopGemQueue();
        Player.GetGiftPackReward(mData.ID, 0);
        foreach (var tile in mtpls) tile.RemoveAllClickListener();
        StartTask(DoGetGiftAnim());
    }

    IEnumerator<Wait> DoGetGiftAnim()
    {
        while (_flown < mtpls.Count)
        {
            mtpls[_flown++].FlyToDest();
            yield return Wait.Seconds(TileInterval);
        }
        yield return Wait.Seconds(0.3f);
        UIManager.Inst.CloseWnd(Type);
    }

    /// <summary>For data sets: opens a pack whatever its conditions say, and shows it.</summary>
    protected void ShowSample(WindowType type, int id) => SamplePlayer.Run(this, () =>
    {
        var row = TableManager.Inst.GetGiftPackData(id)!;
        Player.GetGiftPackGroup(row.Type).ForceOpen(id);
        UIManager.Inst.OpenWnd(type, UIManager.Inst.MiddleLayer, row);
    });
}
