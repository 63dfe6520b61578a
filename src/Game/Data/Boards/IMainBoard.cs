using Tarnmere.Game.Data.Items;

namespace Tarnmere.Game.Data.Boards;

/// <summary>The open merge board, which is more up to date than its save section.</summary>
public interface IMainBoard
{
    /// <summary>Whether all items of the section have been put on the board.</summary>
    bool IsBuilt { get; }

    /// <summary>The items on the board, in a list from the pool that the section keeps.</summary>
    List<MergeData> ExportPlayerData();
}
