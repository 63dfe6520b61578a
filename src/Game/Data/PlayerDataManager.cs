namespace Tarnmere.Game.Data;

/// <summary>The facade of the player's progress, split into one file for each subject.</summary>
public sealed partial class PlayerDataManager
{
    static readonly Holder<PlayerDataManager> Instance = new(static () => new PlayerDataManager());

    public static PlayerDataManager Inst => Instance.Value;
}
