using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    /// <summary>For data sets and tests: marks the forced tutorial and the free-use hints as done. Does not save.</summary>
    public void SkipTutorial()
    {
        ForceGuideStep = ForceGuideStep.FinalOver;
        foreach (var kind in (RVType[])[RVType.OpenBubble, RVType.ReduceGenerateCD, RVType.ReduceMakerCD]) mPlayerData.mHasGuideTimes[kind] = 1;
    }
}
