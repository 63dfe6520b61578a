namespace Tarnmere.Game.Core.Localisation;

/// <summary>The languages of the game. Saves hold the numbers, the table of texts has a column of each name.</summary>
public enum LanguageEnum
{
    English = 0,
    Japanese = 1,
    German = 2,
    Russian = 3,
    Polish = 4,
    Portuguese = 5,
    French = 6,
    Spanish = 7,
    Italian = 8,
    Korean = 9,

    /// <summary>Traditional Chinese.</summary>
    Zht = 10,
    Thai = 11,
    Vietnamese = 12,
}
