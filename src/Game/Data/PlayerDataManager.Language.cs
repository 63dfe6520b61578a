using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.Data;

public sealed partial class PlayerDataManager
{
    LanguageEnum _language;

    /// <summary>The language of the interface. Until settings are kept, every start begins in English.</summary>
    public LanguageEnum GetLanguage() => _language;

    public void SetLanguage(LanguageEnum lan)
    {
        if (_language == lan) return;
        _language = lan;
        Shell.inst.ChangeLanguage();
        MessageCenter.Inst.PublishMessage(MessageType.ChangeLanguage);
    }
}
