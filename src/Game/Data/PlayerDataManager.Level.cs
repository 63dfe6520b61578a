namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>The player's level. Until progress is kept, everybody is a beginner.</summary>
    public int GetPlayerLevel() => 1;
}
