using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Activities.Miner;

/// <summary>The box of a level on the track.</summary>
public sealed class MinerLevelRewardItem : Component
{
    Label LevelNum = null!;
    Node GiftOpened = null!;

    public Button Gift = null!;

    public int Level { get; private set; }
    public SerializeVector2[] Rewards { get; private set; } = [];

    public void BindData(int levelIndex, bool hasOpened, SerializeVector2[] rewards)
    {
        (Level, Rewards) = (levelIndex, rewards);
        LevelNum.SetNumber(levelIndex);
        (Gift.Node.Active, GiftOpened.Active) = (!hasOpened, hasOpened);
    }

    public void OpenBox()
    {
        (Gift.Node.Active, GiftOpened.Active) = (false, true);
        GiftOpened.PunchScale(0.3f, 0.3f);
        SoundManager.Inst.PlaySound(ConstData.kSoundPath_LevelGift_Open);
    }
}
