using Tarnmere.Engine.Skeletons;
using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Home;

/// <summary>A fish or a decoration in the aquarium. The higher it is, the further away: smaller, and more of the water's colour.</summary>
public abstract class FishDecSprite : AssetBehaviour
{
    /// <summary>The smallest that far things become.</summary>
    protected const float LeastScale = 0.31f;

    const float MostShadow = 0.7f;

    Material _material = null!;
    AddressableAnsycData<RigData>? assetData;

    /// <summary>What is seen of it.</summary>
    protected abstract RigView View { get; }

    /// <summary>What it is.</summary>
    public int m_nId { get; private set; }

    /// <summary>Which one of its kind it is. Numbers of fish and of decorations never meet.</summary>
    public int m_nIndex { get; private set; }

    /// <summary>Its height, by which things stand before and behind each other.</summary>
    public float GetPosition() => Node.Position.Y;

    protected override void OnCreate() => View.Material = _material = View.Material!.Copy();

    /// <summary>Becomes something else. Until its rig has come it is invisible.</summary>
    protected void Become(int id, int index, Action shown)
    {
        (m_nId, m_nIndex) = (id, index);
        Node.Name = $"{id} ({index})";
        Node.Size = TableManager.Inst.GetFishDecSize(id);
        UnLoadHandle(assetData);
        View.Rig = null;
        assetData = LoadAnsyc<RigData>(string.Format(ResourceManager.commonSpineFishDecSkeletonPath, id, id), rig =>
        {
            View.Rig = rig;
            shown();
        });
    }

    /// <summary>Takes on the colour of the water with the height above the foot of the screen.</summary>
    protected void SetShadow(float height) => _material.Set("_ShadowAlpha", Math.Clamp(height / 1844 * 1.5f - 0.5f, 0, MostShadow));
}
