namespace Tarnmere.Game.App;

/// <summary>The scenes between which the game moves.</summary>
public enum SceneType
{
    /// <summary>From the start of the program until home has been loaded.</summary>
    Entrance = 0,
    Home = 1,
    Merge = 2,
    Other = 3,
}
