using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data.Boards;

/// <summary>The merge board while it is on the screen: it knows better than its section what lies where.</summary>
public interface IMainBoard
{
    /// <summary>Whether all items of the section have been put on the board.</summary>
    bool IsBuilt { get; }

    /// <summary>The items on the board, in a list from the pool that the section keeps.</summary>
    List<MergeData> ExportPlayerData();
}
