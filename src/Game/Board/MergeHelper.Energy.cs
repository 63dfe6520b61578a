using Tarnmere.Game.Data;

namespace Tarnmere.Game.Board;

public static partial class MergeHelper
{
    /// <summary>Whether a point of energy is due. If not, the seconds until then.</summary>
    public static bool TryGetRecoverEnergySeconds(out double seconds)
    {
        seconds = Math.Max(0, (PlayerDataManager.Inst.GetNextRecoverEnergyTime() - Time.Now).TotalSeconds);
        return seconds == 0;
    }
}
