using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Progress.Rewards;

namespace Tarnmere.Game.Home;

/// <summary>Addresses, animations and text keys that follow from the id of a fish or decoration.</summary>
public static class FishRigs
{
    public static string AddressOf(int id) => RewardLook.RigAddressOf(id);

    public static string NameKeyOf(int id) => AquariumData.IsFish(id) ? $"fish_{id}" : $"dec_{id}";

    public static string DescriptionKeyOf(int id) => AquariumData.IsFish(id) ? $"fishDes_{id}" : $"decDes_{id}";

    /// <summary>Shows the rig with its resting animation.</summary>
    public static void ShowAtRest(this RigView view, int id, RigData rig)
    {
        view.Rig = rig;
        view.Play(AquariumData.IsFish(id) ? "idle" : "loop", loop: true);
    }
}
