namespace Tarnmere.Game.Data;

/// <summary>The one door to the player's progress. Each file of it opens on one subject.</summary>
public sealed partial class PlayerDataManager
{
    static readonly Holder<PlayerDataManager> Instance = new(static () => new PlayerDataManager());

    public static PlayerDataManager Inst => Instance.Value;
}
