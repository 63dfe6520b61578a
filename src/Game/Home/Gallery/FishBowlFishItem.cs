using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home.Gallery;

/// <summary>One kind of fish in an aquarium, with its count.</summary>
public sealed class FishBowlFishItem : AssetBehaviour
{
    public Label numText = null!;
    RigView fishIcon = null!;
    AddressableAnsycData<RigData>? handle;

    public int selfID { get; private set; } = -1;

    /// <param name="id">0 or less leaves the slot empty.</param>
    public void SetSpineAndNum(int id, int num)
    {
        Node.Active = id > 0;
        numText.SetNumber(num, before: "x");
        if (id <= 0 || id == selfID) return;
        selfID = id;
        fishIcon.Rig = null;
        numText.Node.Active = false;
        UnLoadHandle(handle);
        handle = LoadAnsyc<RigData>(FishRigs.AddressOf(id), rig =>
        {
            var size = TableManager.Inst.GetFishDecSize(id);
            fishIcon.Node.Scale = new Vector2(Math.Min(1, size.Y > size.X ? 152 / size.Y : 190 / size.X));
            fishIcon.ShowAtRest(id, rig);
            numText.Node.Active = true;
        });
    }
}
