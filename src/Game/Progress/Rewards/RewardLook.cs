using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Progress.Rewards;

/// <summary>Which picture or rig stands for a reward id; the same for tiles, plain icons and flights.</summary>
static class RewardLook
{
    /// <summary>The picture in the common atlas; null for ids that use the icon of their item row.</summary>
    public static string? AtlasSpriteOf(int id) => (AttrType)id switch
    {
        AttrType.gold => "goldShow",
        AttrType.gem => "gemShow",
        AttrType.energy => "energyShow",
        AttrType.Fossil => "Fossil",
        _ => null,
    };

    public static string RigAddressOf(int id) => string.Format(ResourceManager.commonSpineFishDecSkeletonPath, id, id);

    /// <summary>Shows a fish or decoration at rest, as large as fits into the view's node.</summary>
    public static void ShowFish(RigView view, RigData rig, int id)
    {
        (view.Fits, view.Rig) = (true, rig);
        view.Node.Active = true;
        view.Play(PlayerDataManager.Inst.IsFish(id) ? "idle" : "loop", loop: true);
    }
}
