using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Home;

namespace Tarnmere.Game.Activities.BranchLine;

/// <summary>Shows a prize fish or decoration. It owns its rig's load, so it can be handed from window to window.</summary>
public sealed class PrizePreview : AssetBehaviour
{
    RigView mRewardItemSpine = null!;

    public void Show(int id) => LoadAnsyc<RigData>(FishRigs.AddressOf(id), rig => mRewardItemSpine.ShowAtRest(id, rig));
}
