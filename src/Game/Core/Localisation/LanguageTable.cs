using Tarnmere.Engine.Text;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Core.Localisation;

/// <summary>Gives the texts of the game to the engine, whose labels find theirs by key.</summary>
sealed class LanguageTable(Dictionary<string, LanguageData> rows) : ITextTable
{
    public string? Find(string key, string language) =>
        Enum.TryParse<LanguageEnum>(language, out var wanted) ? rows.GetValueOrDefault(key)?.In(wanted) : null;
}
