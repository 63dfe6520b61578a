using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Board.Info;

/// <summary>One item as a clickable cell of a window, with a buy button while the shop has it on offer.</summary>
public abstract class Column : AssembleItem, IMessage
{
    const float AttributeIconScale = 0.7f;
    const float BoughtRise = 80, BoughtRiseTime = 0.4f, BoughtFadeTime = 0.3f;

    public int mID;
    public ItemType mType;
    public UIState mState;

    protected MergeImage mIcon = null!;
    protected Button mBtn = null!;

    /// <summary>Marks that a tap opens details; not every cell has one.</summary>
    protected Node? mInfoTag;

    /// <summary>The arrow or plus that joins the cell to the one before it; not every cell has one.</summary>
    protected Node? mLink;
    protected Button? BuyInShopBtn;
    protected Label? PriceInShopTxt;

    BaseMergeTableData? mData;
    int PriceInShop, IndexInShop;
    Action<Column>? mClickInDetailWnd;
    Tween? mBoughtSeq;
    Image? mAnimImg;

    /// <summary>The player has not seen the item yet.</summary>
    public virtual bool IsLock => false;

    public virtual void SetData(int id)
    {
        mID = id;
        mType = (ItemType)TableManager.Inst.TryGetBaseTabledataType(id, out mData);
        // Lists rebind a cell without recycling it.
        StopBoughtAnim();
        FlushUI();
    }

    public void SetData(BaseMergeTableData data) => SetData(data.ID);

    public void SetUIState(UIState s) => mState = s;

    /// <summary>Null for an id that is in no item table, such as an attribute.</summary>
    public BaseMergeTableData? GetData() => mData;

    public void SetActionInDetailWnd(Action<Column>? action) => mClickInDetailWnd = action;

    public void ShowLink(bool isShown) => mLink?.Active = isShown;

    public Vector2 GetLocalPosition() => Exists ? Node.Position : new Vector2(-1000);

    public void FlushUI()
    {
        var isItem = mID > ConstData.kAttrMaxID;
        mIcon.Node.Scale = new Vector2(isItem ? 1 : AttributeIconScale);
        FlushIcon();
        var hasDetails = isItem && !ConstData.kNoDetailView.Contains(mID);
        mInfoTag?.Active = hasDetails;
        mBtn.Enabled = hasDetails;
        FlushOffer();
    }

    public void OnReceive(MessageType type, MessageData? data)
    {
        if (type == MessageType.RefreshHotSellShop) FlushUI();
    }

    public override void AddListener()
    {
        base.AddListener();
        BuyInShopBtn?.Node.Active = false;
        ShowLink(false);
        MessageCenter.Inst.RemoveListener(MessageType.RefreshHotSellShop, this);
        MessageCenter.Inst.AddListener(MessageType.RefreshHotSellShop, this);
    }

    public override void RemoveListener()
    {
        StopBoughtAnim();
        MessageCenter.Inst.RemoveListener(MessageType.RefreshHotSellShop, this);
        Utils.UnLoadSprite(mIcon);
        base.RemoveListener();
    }

    public override void Recycle(Action? callback)
    {
        (mClickInDetailWnd, mData) = (null, null);
        base.Recycle(callback);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Own(mBtn.Clicked.Listen(() => mClickInDetailWnd?.Invoke(this)));
        if (BuyInShopBtn != null) Own(BuyInShopBtn.Clicked.Listen(OnClickBuyInShopBtn));
    }

    protected virtual void FlushIcon() => Utils.SetSprite(mIcon, mID);

    void FlushOffer()
    {
        if (BuyInShopBtn == null) return;
        BuyInShopBtn.Node.Active = !IsLock && MergeHelper.IsSoldInGemShop(mID, out IndexInShop);
        if (!BuyInShopBtn.Node.Active) return;
        PriceInShop = PlayerDataManager.Inst.GetHotSellShopInfo(IndexInShop).Price;
        PriceInShopTxt?.SetNumber(PriceInShop);
    }

    void OnClickBuyInShopBtn()
    {
        var player = PlayerDataManager.Inst;
        if (!player.TryCostGem(PriceInShop)) return;
        player.AfterBuyHotSellInfo(IndexInShop);
        player.AddProp(mID, refresh: true);
        player.SaveAll();
        AnalyticsManager.LogEventWithPara(AnalyticsEventName.CostGem_BuyInShop, AnalyticsEventName.MergeID, mID.ToString());
        DoAnimAfterBuy();
    }

    void DoAnimAfterBuy()
    {
        StopBoughtAnim();
        // The window covers the counters, and the player wants to see what has been paid.
        UIManager.Inst.mTopUI?.ShowAttrOverUI(ShowAttrLine.Show);
        var copy = new Node("bought", mIcon.Node) { Size = mIcon.Node.Size };
        copy.Add(new NestedOrder { Layer = "top" });
        mAnimImg = copy.Add(new Image { Picture = mIcon.Picture, KeepsProportions = true });
        mBoughtSeq = copy.Sequence().Append(copy.MoveYTo(BoughtRise, BoughtRiseTime)).Append(mAnimImg.FadeTo(0, BoughtFadeTime)).Then(StopBoughtAnim);
    }

    void StopBoughtAnim()
    {
        mBoughtSeq?.Kill();
        mAnimImg?.Node.Destroy();
        mAnimImg = null;
    }
}
