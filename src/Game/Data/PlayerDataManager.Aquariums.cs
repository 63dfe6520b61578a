using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Data.Aquariums;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data;

// Which aquariums the player has, which one is shown, and what the home still has to show of them.
public sealed partial class PlayerDataManager
{
    const string AquariumScene = "Assets/AddressableAsset/AquariumMap/AquariumMap_{0}/AquariumMap_{0}.prefab";

    /// <summary>From so many finished rounds on a player who missed the story's beginning is led back to it.</summary>
    const int RoundsBeforeStory = 4;

    /// <summary>Fish and decorations that have come.</summary>
    public Queue<BuyFishOrDecData> BuyFishIDs { get; } = new();

    /// <summary>Steps at which the shown aquarium looks fuller, with how full it then looks.</summary>
    public Queue<(float Prosperity, int Level)> DecorateIDs { get; } = new();

    /// <summary>Conversations, with the prosperity that brought them.</summary>
    public Queue<(float Prosperity, DialogTableData?[] Lines)> NeedShowDialog { get; } = new();

    /// <summary>Aquariums whose completion was paid.</summary>
    public List<int> NeedShowRewardAquariumID { get; } = [];

    /// <summary>Aquariums that have opened.</summary>
    public List<int> NeedShowUnlockQuariumID { get; } = [];

    /// <summary>Fish and decorations that have come to the shop.</summary>
    public Queue<int> NeedShowUnlockFishID { get; } = new();

    /// <summary>
    /// The aquarium to show. It is the first one as long as the story waits there to be explained, and when the scene of
    /// the one that was shown is not on this device.
    /// </summary>
    public int GetCurAquariumId()
    {
        var first = AllAquariumsData.FirstAquarium;
        var shown = mAquariumData.CurrentShowAquariumID;
        if (shown == first) return shown;
        var waitsForStory = !HasOnceGuideFlag(OnceGuideFlag.StoryGuideSecond) && GetHighestTaskRound() >= RoundsBeforeStory;
        if (waitsForStory || !ResourceManager.Inst.CheckIfAddressableResourceExists(string.Format(AquariumScene, shown))) SetCurAquariumId(first);
        return mAquariumData.CurrentShowAquariumID;
    }

    /// <summary>Shows another aquarium.</summary>
    public void SetCurAquariumId(int id)
    {
        mAquariumData.CurrentShowAquariumID = id;
        GetAquariumData(id)?.CheckNeedDialog();
        DecorateIDs.Clear();
        MessageCenter.Inst.PublishMessage(MessageType.ChangeBg);
        SaveFishBowlData();
    }

    public int GetCurrentAuqariumID() => mAquariumData.CurrentShowAquariumID;

    /// <summary>The aquarium that is shown; null only before the tables are there.</summary>
    public AquariumData? GetCurrentShowAquariumData() => mAquariumData.GetCurrentAquariumData();

    /// <inheritdoc cref="AllAquariumsData.GetAquariumData"/>
    public AquariumData? GetAquariumData(int id) => mAquariumData.GetAquariumData(id);

    /// <summary>The aquarium that opened last.</summary>
    public AquariumData? GetNewUnlockedAquariumInfo() => mAquariumData.GetNewUnlockedAquariumData();

    public void UnlockNewAquarium(int id) => mAquariumData.UnLockAquarium(id);

    /// <summary>Opens the next aquarium when all others are complete. What made them complete saves it.</summary>
    public bool CheckUnlockAqurium()
    {
        if (mAquariumData.UnlockNext() is not (> 0 and var next)) return false;
        NeedShowUnlockQuariumID.Add(next);
        return true;
    }
}
