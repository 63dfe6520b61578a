using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data.Schedule;

public partial class BaseActivityData
{
    /// <summary>Takes a reward that only this activity counts: dice, magic, experience of the pass.</summary>
    /// <param name="refresh">Counters on the screen show it at once.</param>
    public virtual void AddReward(AttrType attr, int num, bool refresh) { }
}
