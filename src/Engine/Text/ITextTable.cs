namespace Tarnmere.Engine.Text;

/// <summary>Texts by key and language, given by the game.</summary>
public interface ITextTable
{
    /// <summary>The text as it is written in the table; null or empty when there is none.</summary>
    string? Find(string key, string language);
}
