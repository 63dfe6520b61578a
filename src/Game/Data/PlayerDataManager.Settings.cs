namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    public bool SettingMusicOn { get => mPlayerData.mMusicOn; set => ChangeSetting(ref mPlayerData.mMusicOn, value); }
    public bool SettingSoundOn { get => mPlayerData.mSoundOn; set => ChangeSetting(ref mPlayerData.mSoundOn, value); }

    /// <summary>Whether hints are shown on the board.</summary>
    public bool SettingTipsOn { get => mPlayerData.mTipOn; set => ChangeSetting(ref mPlayerData.mTipOn, value); }

    void ChangeSetting(ref bool setting, bool value)
    {
        if (setting == value) return;
        setting = value;
        SavePlayerBase();
    }
}
