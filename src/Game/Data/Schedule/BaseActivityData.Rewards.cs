using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data.Schedule;

public partial class BaseActivityData
{
    /// <summary>Adds a reward in the activity's own currency: dice, magic, pass experience.</summary>
    /// <param name="refresh">The counters on screen update at once.</param>
    public virtual void AddReward(AttrType attr, int num, bool refresh) { }
}
