using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.UI;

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
