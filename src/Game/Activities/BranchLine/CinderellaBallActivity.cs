using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The entry of the midnight ball in the list of activities.</summary>
public sealed class CinderellaBallActivity() : BranchLineActivity(BranchLineTheme.Ball, OnceGuideFlag.CinderellaBall, lineDialog: 33, magicDialog: 34)
{
    public override bool NeedsDownloadedContent => false;

    public override string PanelAddress => ConstData.kCinderellaHandlerPath;

    public override string HomeButtonAddress => "Assets/AddressableAsset/HomePage/Prefabs/CinderellaIcon.prefab";

    protected override void FlyCharge(Node from) => AnimHelper.DoCinderellaMagic(from);
}
