using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>The entry of the wonder garden in the list of activities.</summary>
public sealed class AliceActivity() : BranchLineActivity(BranchLineTheme.Garden, OnceGuideFlag.Alice, lineDialog: 36, magicDialog: 37)
{
    public override bool NeedsDownloadedContent => true;

    public override string PanelAddress => ConstData.kAliceHandlerPath;

    public override string HomeButtonAddress => "Assets/AddressableAsset/HomePage/Prefabs/AliceIcon.prefab";

    protected override void FlyCharge(Node from) => AnimHelper.DoAliceMagic(from);
}
