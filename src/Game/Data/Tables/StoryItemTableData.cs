using Tarnmere.Engine.References;
using Tarnmere.Game.Core;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A stage in the story of an aquarium: something in its scene that comes to life.</summary>
[Table(TableManager.Folder + "StoryItemTableData.txt")]
public sealed class StoryItemTableData : TableData<int>
{
    public int ID;

    /// <summary>Its number in the story, 1 to 30: the save keeps a bit for each.</summary>
    public int Index;
    [RowOf(typeof(FishBowlTableData))] public int Aquarium;

    /// <summary>The chapter.</summary>
    public int Group;

    /// <summary>Its price.</summary>
    public int Gold;

    /// <summary>A picture in the atlas of its aquarium's story.</summary>
    public string Icon = "";
    [Reward] public SerializeVector2[]? StoryRewards_Single;

    /// <summary>Where it stands in the scene.</summary>
    public SerializeVector2 Pos;
}
