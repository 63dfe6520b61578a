using Tarnmere.Game.Data.Aquariums;

namespace Tarnmere.Game.Data;

// The story of the aquarium that is shown.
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

    /// <summary>The highest of the story's three gifts that has been taken, or 0.</summary>
    public int GetStoryRewardStage() => GetCurrentShowAquariumData()?.StoryRewardStageNum ?? 0;

    /// <summary>Notes a gift as taken. What then grants it saves both.</summary>
    public void SetStoryRewardStage(int stage)
    {
        if (GetCurrentShowAquariumData() is { } aquarium) aquarium.StoryRewardStageNum = Math.Max(aquarium.StoryRewardStageNum, stage);
    }
}
