using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

// Nothing here saves: the caller saves the use together with its effect.
public sealed partial class PlayerDataManager
{
    /// <summary>Whether a free use of this kind is left.</summary>
    public bool IsInFreeTimes(RVType type) => mPlayerData.IsInFreeTimes(type);

    /// <summary>Counts a free use.</summary>
    public void AfterUseFreeTimes(RVType type) => mPlayerData.CountFreeUse(type);

    /// <inheritdoc cref="BaseData.IsInRVCD"/>
    public bool IsInRVCD(RVType type) => mPlayerData.IsInRVCD(type);

    /// <summary>Counts a video that was watched to its end.</summary>
    public void AfterRVSuccess(RVType type) => mPlayerData.CountVideo(type);
}
