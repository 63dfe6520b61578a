namespace Tarnmere.Game.Data;

// Settings reach the disk with the next save, the language also at once.
public sealed partial class PlayerDataManager
{
    public bool SettingMusicOn { get => mPlayerData.mMusicOn; set => mPlayerData.mMusicOn = value; }
    public bool SettingSoundOn { get => mPlayerData.mSoundOn; set => mPlayerData.mSoundOn = value; }

    /// <summary>Hints are shown on the board.</summary>
    public bool SettingTipsOn { get => mPlayerData.mTipOn; set => mPlayerData.mTipOn = value; }
}
