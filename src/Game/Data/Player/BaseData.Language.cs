using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.Data.Player;

public sealed partial class BaseData
{
    /// <summary>The section of a new player, in the language of the system.</summary>
    public static BaseData CreateFresh()
    {
        var fresh = new BaseData { mCurLanguage = GetBySysLan() };
        SetLanguagePreference(fresh.mCurLanguage);
        return fresh;
    }

    /// <summary>The supported language closest to the system's.</summary>
    public static LanguageEnum GetBySysLan() => LanguageOf(Host.Current.Backend.Language);

    /// <summary>The language for a two-letter code; English for an unsupported one.</summary>
    public static LanguageEnum LanguageOf(string code) => code switch
    {
        "zh" => LanguageEnum.Zht,
        "fr" => LanguageEnum.French,
        "de" => LanguageEnum.German,
        "it" => LanguageEnum.Italian,
        "ja" => LanguageEnum.Japanese,
        "ko" => LanguageEnum.Korean,
        "pl" => LanguageEnum.Polish,
        "pt" => LanguageEnum.Portuguese,
        "ru" => LanguageEnum.Russian,
        "es" => LanguageEnum.Spanish,
        "th" => LanguageEnum.Thai,
        "vi" => LanguageEnum.Vietnamese,
        _ => LanguageEnum.English,
    };

    /// <summary>Stores the language in the preferences, for the logo window, which opens before the save is loaded.</summary>
    public static void SetLanguagePreference(LanguageEnum language) => Host.Current.Preferences.Set(ConstData.kSettingLanguage, (int)language);
}
