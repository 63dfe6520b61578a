using Tarnmere.Engine.Text;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Core.Localisation;

/// <summary>Adapts the language table to the engine, whose labels look their texts up by key.</summary>
sealed class LanguageTable(Dictionary<string, LanguageData> rows) : ITextTable
{
    public string? Find(string key, string language) =>
        Enum.TryParse<LanguageEnum>(language, out var wanted) ? rows.GetValueOrDefault(key)?.In(wanted) : null;
}
