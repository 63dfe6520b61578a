using Tarnmere.Engine.References;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.Data.Tables;

/// <summary>A text in all languages.</summary>
[Table(TableManager.Folder + "Language.txt", HoldsTexts = true)]
public sealed class LanguageData : TableData<string>
{
    public string KEY = "";
    public string English = "";
    public string Japanese = "";
    public string German = "";
    public string Russian = "";
    public string Polish = "";
    public string Portuguese = "";
    public string French = "";
    public string Spanish = "";
    public string Italian = "";
    public string Korean = "";
    public string Zht = "";
    public string Thai = "";
    public string Vietnamese = "";

    /// <summary>The text in one language; null for an undefined language.</summary>
    public string? In(LanguageEnum language) => language switch
    {
        LanguageEnum.English => English,
        LanguageEnum.Japanese => Japanese,
        LanguageEnum.German => German,
        LanguageEnum.Russian => Russian,
        LanguageEnum.Polish => Polish,
        LanguageEnum.Portuguese => Portuguese,
        LanguageEnum.French => French,
        LanguageEnum.Spanish => Spanish,
        LanguageEnum.Italian => Italian,
        LanguageEnum.Korean => Korean,
        LanguageEnum.Zht => Zht,
        LanguageEnum.Thai => Thai,
        LanguageEnum.Vietnamese => Vietnamese,
        _ => null,
    };
}
