using Tarnmere.Engine.References;

namespace Tarnmere.Game.Core.Tables;

/// <summary>A text in all languages. What is not yet translated stands there in English.</summary>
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
}
