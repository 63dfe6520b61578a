namespace Tarnmere.Game.Data.Saved;

public partial class BaseActivityData
{
    /// <summary>Takes a reward that only this activity counts: dice, magic, experience of the pass.</summary>
    /// <param name="refresh">Counters on the screen show it at once.</param>
    public virtual void AddReward(AttrType attr, int num, bool refresh) { }
}
