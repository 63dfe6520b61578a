using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

// None of this saves: what the help changes is saved together with it.
public sealed partial class PlayerDataManager
{
    /// <summary>Whether a kind of help still costs no video.</summary>
    public bool IsInFreeTimes(RVType type) => mPlayerData.IsInFreeTimes(type);

    /// <summary>Counts a help without a video.</summary>
    public void AfterUseFreeTimes(RVType type) => mPlayerData.CountFreeUse(type);

    /// <inheritdoc cref="BaseData.IsInRVCD"/>
    public bool IsInRVCD(RVType type) => mPlayerData.IsInRVCD(type);

    /// <summary>Counts a video that was watched to its end.</summary>
    public void AfterRVSuccess(RVType type) => mPlayerData.CountVideo(type);
}
