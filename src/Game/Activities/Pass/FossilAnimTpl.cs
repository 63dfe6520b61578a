using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.Progress.Flights;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>A find on its way to the panel of the merge pass.</summary>
[Pooled("TaskOnTime/Prefabs/FossilAnimTpl", BoardOnly = true)]
public sealed class FossilAnimTpl : AnimTpl<FossilAnimTpl>
{
    /// <param name="levelIndex">1 to 3: how large the find is.</param>
    public void DoFossilAnim(int levelIndex, Vector2 burst, float interval, float originalScale, float biggestScale, int addNum, bool isfirst)
    {
        Recycle();
    }
}
