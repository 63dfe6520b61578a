using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A fish or a decoration.</summary>
[Table(TableManager.Folder + "FishDataTable.txt")]
public sealed class FishDataTableData : TableData<int>
{
    [AssetAddress("Assets/AddressableAsset/CommonSpine/Fish/{0}/{0}_SkeletonData.asset")] public int ID;

    /// <summary>The player level from which it is sold. Negative: never.</summary>
    public int Lv;

    /// <summary>Its price in gold; selling returns a tenth.</summary>
    public int Coin;

    /// <summary>Energy, experience and prosperity that it brings.</summary>
    public int GetEnergyNum;
    public int GetLvExpNum;
    public int GetAquariumNum;

    /// <summary>Its natural size in canvas units.</summary>
    public int Width;
    public int Height;

    /// <summary>Gold that selling it brings.</summary>
    public int SellPrice => Math.Max(1, Coin / 10);
}
