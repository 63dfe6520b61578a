using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    public bool SettingMusicOn { get => mPlayerData.mMusicOn; set => ChangeSetting(ref mPlayerData.mMusicOn, value); }
    public bool SettingSoundOn { get => mPlayerData.mSoundOn; set => ChangeSetting(ref mPlayerData.mSoundOn, value); }

    /// <summary>Whether hints are shown on the board.</summary>
    public bool SettingTipsOn { get => mPlayerData.mTipOn; set => ChangeSetting(ref mPlayerData.mTipOn, value); }

    /// <summary>The language of the interface.</summary>
    public LanguageEnum GetLanguage() => mPlayerData.mCurLanguage;

    public void SetLanguage(LanguageEnum lan)
    {
        if (mPlayerData.mCurLanguage == lan) return;
        mPlayerData.mCurLanguage = lan;
        BaseData.SetLanguagePreference(lan);
        SavePlayerBase();
        Shell.inst.ChangeLanguage();
        MessageCenter.Inst.PublishMessage(MessageType.ChangeLanguage);
    }

    void ChangeSetting(ref bool setting, bool value)
    {
        if (setting == value) return;
        setting = value;
        SavePlayerBase();
    }
}
