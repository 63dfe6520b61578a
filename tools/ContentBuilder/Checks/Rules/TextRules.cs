using System.Text.RegularExpressions;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Texts contain what they should, and nothing that a label cannot display.</summary>
internal sealed partial class TextRules : IGameRules
{
    public void Check(GameTables tables)
    {
        foreach (var text in tables.Texts.Values)
        {
            tables.Need(!text.English.Contains('"'), text, "quotes are typographic ones: straight ones at the ends of a text are not shown.");
            tables.Need(Brace().Replace(text.English, "").IndexOfAny(['{', '}']) < 0, text, "only {0} and {1} are replaced by something.");
        }
        foreach (var item in tables.Items.Values)
            if (tables.Infos.GetValueOrDefault(item.ID) is { } info && tables.Texts.GetValueOrDefault(info.DescKey) is { } description)
                tables.Need(description.English.Contains("{0}") == IsBuff(item), description,
                    "the description of a buff says how long it lasts, with {0}; others have no number to show.");
    }

    /// <summary>A helper that runs for some minutes: attributes from 7 on are times.</summary>
    static bool IsBuff(NormalItemTableData item) => item.ObtainType == 4 && item.Obtains is [{ x: >= 7 }, ..];

    [GeneratedRegex(@"\{[01]\}")]
    private static partial Regex Brace();
}
