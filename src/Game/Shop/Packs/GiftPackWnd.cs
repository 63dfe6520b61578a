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

/// <summary>An ordinary gift pack: an opened parcel with the pack's picture.</summary>
public sealed class GiftPackWnd : GiftPackWndBase
{
    Image DetailIcon = null!;

    protected override void ShowPicture(GiftPackTableData row)
    {
        var folder = row.BG.Contains("CDN") ? "GiftPackCDN" : "GiftPack";
        if (Load<Sprite>($"Assets/AddressableAsset/{folder}/BigImage/{row.BG}.png", out var picture)) DetailIcon.Picture = picture;
    }

    [DataSet("welcome")]
    void ShowWelcome() => ShowSample(WindowType.GiftPackWnd, 101);

    [DataSet("longest name")]
    void ShowLongestName() => ShowSample(WindowType.GiftPackWnd, 103);

    [DataSet("energy")]
    void ShowEnergy() => ShowSample(WindowType.GiftPackWnd, 301);
}
