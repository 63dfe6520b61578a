using Tarnmere.Engine.References;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A line that somebody speaks, or a picture between two lines.</summary>
[Table(TableManager.Folder + "DialogTable.txt")]
public sealed class DialogTableData : TableData<int>
{
    public int ID;

    /// <summary>1: a speaker, 2: a picture.</summary>
    public int DialogType;

    /// <summary>Which speech bubble.</summary>
    [AssetAddress("Assets/AddressableAsset/DialogWnd/Prefab/DialogBox/Dialog_{0}.prefab")] public string DialogBox = "";

    /// <summary>Colour of the bubble ("#FFD9BD").</summary>
    public string DialogColor = "";

    /// <summary>The disc behind the portrait.</summary>
    [AssetAddress("Assets/AddressableAsset/DialogWnd/SpriteAtlas/Dialog.spriteatlas/{0}.png")] public string DialogIconBg = "";

    /// <summary>The portrait. What stands before a comma names its atlas.</summary>
    public string DialogIcon = "";
    [TextKey] public string DialogName = "";
    [TextKey] public string DialogText = "";

    /// <summary>On which side the speaker stands: 1 or 2.</summary>
    public int Direction;

    /// <summary>The picture of a line of type 2.</summary>
    [AssetAddress("Assets/AddressableAsset/DialogWnd/BigImage/{0}.png")] public string DialogImage = "";

    /// <summary>The parsed colour; white when it is invalid.</summary>
    public Color GetDialogColor() => Color.TryParse(DialogColor, out var color) ? color : Color.White;
}
