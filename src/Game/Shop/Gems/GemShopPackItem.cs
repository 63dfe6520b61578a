using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Shop.Gems;

/// <summary>The tile of a gem pack. It costs nothing and has no limit.</summary>
public sealed class GemShopPackItem : AssetBehaviour
{
    /// <summary>Its pictures are named by the place of their pack.</summary>
    internal const string Atlas = "Assets/AddressableAsset/GemShopWnd/SpriteAtlas/GemShop.spriteatlas";

    Button mBuyButton = null!;
    Image mIcon = null!;
    Label mGemNumTxt = null!;
    int mIndex;
    GemPackTableData? mTableData;

    public void SetData(int index, GemPackTableData row)
    {
        (mIndex, mTableData) = (index, row);
        SetSpriteFromAtlasAnsyc(Atlas, $"{index}", mIcon);
        mGemNumTxt.Text = $"+{row.GemCount}";
    }

    protected override void OnCreate() => Own(mBuyButton.Clicked.Listen(OnPackGranted));

    void OnPackGranted()
    {
        if (mTableData == null || !Node.GetAbove<GemShopWnd>()!.CanTrade) return;
        // The counter moves when the pop-up's gems land.
        PlayerDataManager.Inst.AddMoney(mTableData.GemCount, AttrType.gem, RefreshUI: false);
        PlayerDataManager.Inst.SavePlayerBase();
        BuyInGemShopWnd.Open(mIndex, BuyInGemShopWnd.GemPack, mTableData);
    }
}
