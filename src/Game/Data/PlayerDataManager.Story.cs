using Tarnmere.Game.Data.Aquariums;

namespace Tarnmere.Game.Data;

// The story of the current aquarium.
public sealed partial class PlayerDataManager
{
    /// <inheritdoc cref="AquariumData.GetStoryCompleted"/>
    public bool GetStoryCompleted(int index) => GetCurrentShowAquariumData()?.GetStoryCompleted(index) ?? false;

    /// <inheritdoc cref="AquariumData.CurrentStoryIsOver"/>
    public bool SelectStorysIsOver(int mask) => GetCurrentShowAquariumData()?.CurrentStoryIsOver(mask) ?? false;

    /// <inheritdoc cref="AquariumData.CanBuyStory"/>
    public bool CanBuyStory() => GetCurrentShowAquariumData()?.CanBuyStory() ?? false;

    /// <inheritdoc cref="AquariumData.StoryCompleteNum"/>
    public int StoryCompleteNum(int mask) => GetCurrentShowAquariumData()?.StoryCompleteNum(mask) ?? 0;

    /// <inheritdoc cref="AquariumData.CountStages"/>
    public void AquariumStoryCompleteNum(out int completed, out int total) => (completed, total) = GetCurrentShowAquariumData()?.CountStages() ?? default;

    public void SetStoryProgress(int index)
    {
        GetCurrentShowAquariumData()?.SetStoryProgress(index);
        SaveFishBowlData();
    }

    /// <summary>The highest story reward stage collected, from 1 to 3; 0 for none.</summary>
    public int GetStoryRewardStage() => GetCurrentShowAquariumData()?.StoryRewardStageNum ?? 0;

    /// <summary>Marks a story reward stage as collected. The grant that follows saves both.</summary>
    public void SetStoryRewardStage(int stage)
    {
        if (GetCurrentShowAquariumData() is { } aquarium) aquarium.StoryRewardStageNum = Math.Max(aquarium.StoryRewardStageNum, stage);
    }
}
