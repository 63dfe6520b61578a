using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Home.Gallery;

/// <summary>The picture and the name that follow from the id of an aquarium.</summary>
public static class AquariumLook
{
    /// <summary>The picture of the "coming soon" card, which also stands in for a missing one.</summary>
    public const int Placeholder = 1000;

    const string BuiltInAtlas = "Assets/AddressableAsset/FishBowlWnd/SpriteAtlas/FishBowl.spriteatlas";
    const string DownloadedAtlas = "Assets/AddressableAsset/AquariumMap/AquariumImage/FishBowlCDN.spriteatlas";

    public static string NameKeyOf(int id) => $"FishBowl{id}";

    /// <summary>The atlas with its picture, which has the id for a name.</summary>
    public static string AtlasOf(int id) => id < ConstData.fishBowlCdnID ? BuiltInAtlas : DownloadedAtlas;

    /// <param name="owner">Holds the atlas until it is destroyed.</param>
    public static void ShowPicture(AssetBehaviour owner, Image image, int id) =>
        owner.SetSpriteFromAtlasAnsyc(AtlasOf(id), $"{id}", image, failCallback: id == Placeholder ? null : () => ShowPicture(owner, image, Placeholder));
}
