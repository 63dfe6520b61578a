namespace Tarnmere.Game.Board.Info;

/// <summary>Where an item cell is shown.</summary>
public enum UIState
{
    InBook = 0,

    /// <summary>In the merge line of the information window.</summary>
    InDetailWnd = 1,
    InDetailProduction = 2,
    InDetailSource = 3,

    /// <summary>Among the ingredients of a recipe.</summary>
    InRecipeDetailSource = 4,
}
