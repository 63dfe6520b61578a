using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Core.Sound;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.GiftPacks;
using Tarnmere.Game.Data.Offers;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.SignIn;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.Progress;
using Tarnmere.Game.Progress.Flights;
using Tarnmere.Game.Progress.Rewards;
using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Buttons;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Shop.Packs;

/// <summary>The gift pack of an activity. Scene, title and close button come from the pack's own background.</summary>
public sealed class ActivityGiftPackWnd : GiftPackWndBase
{
    ActivityGiftPackBg? mBg;

    protected override void ShowPicture(GiftPackTableData row)
    {
        mBg?.Node.Destroy();
        mBg = null;
        var folder = row.Icon.Contains("CDN") ? "GiftPackCDN" : "GiftPack";
        if (!Load<Template>($"Assets/AddressableAsset/{folder}/BG/{row.BG}.prefab", out var background)) return;
        mBg = background.Create<ActivityGiftPackBg>(mWindowContent!);
        mBg.Node.MoveToFirst();
        mBg.mName.Key = row.Title;
        Own(mBg.mCloseBtn.Clicked.Listen(ClickClose));
    }

    [DataSet("mine")]
    void ShowMine() => ShowSample(WindowType.ActivityGiftPackWnd, 901);

    [DataSet("kitchen")]
    void ShowKitchen() => ShowSample(WindowType.ActivityGiftPackWnd, 951);
}
