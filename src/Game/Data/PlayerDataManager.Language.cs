using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data.Player;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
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
}
