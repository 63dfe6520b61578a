using Tarnmere.Game.Board.Sections;

namespace Tarnmere.Game.Board.Bag;

/// <summary>The buttoned pocket on a closed cell of the bag.</summary>
public sealed class BagCoverSection : UISection
{
    internal const string BagPath = "Assets/AddressableAsset/BagWnd/Prefabs/{0}.prefab";

    public override string BasePath => BagPath;
    public override string Path => "BagCoverSection";
}
