using System.Globalization;
using System.Numerics;
using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>
/// Reads "NAME.pictures.tsv". Columns: folder (below the table's own), name, recipe, and if wanted fill (percent of the picture
/// that its longer side fills at least: smaller drawings are enlarged), rim (a colour, or none),
/// size (canvas units, rim included: 104 or 420x305), trim (yes: as large as what is drawn; corners: round ones), large
/// (yes: a second picture of twice the size) and line, which the builder ignores.
/// </summary>
internal static class RecipeTable
{
    public const string Ending = ".pictures.tsv";

    /// <summary>A cell of the board with the item that fills it.</summary>
    const float UsualSize = 104;

    public static IEnumerable<RecipeRow> Read(SourceFile file, Faults faults)
    {
        var rows = new List<RecipeRow>();
        foreach (var row in SourceTable.Read(file, ["folder", "name", "recipe"], "fill", "rim", "size", "trim", "large", "line").Rows)
            faults.Catch(file, row.Line, () =>
            {
                var picture = ReadRow(file, row);
                rows.Add(picture);
                if (row["large"] != "") rows.Add(Enlarge(picture, file, row));
            });
        return rows;
    }

    /// <summary>In a folder of its own, and so on a page of its own: a window shows one of them at a time.</summary>
    static RecipeRow Enlarge(RecipeRow picture, SourceFile file, SourceRow row) => row["large"] == "yes"
        ? picture with { Address = $"{file.Folder}Large/{row["name"]}/icon.png", Size = 2 * picture.Size, Look = picture.Look + "\tlarge" }
        : throw new ContentFault(0, "large is \"yes\" or empty.");

    static RecipeRow ReadRow(SourceFile file, SourceRow row)
    {
        if (row["name"] == "" || row["recipe"] == "") throw new ContentFault(0, "a picture needs a name and a recipe.");
        Color? rim;
        try { rim = row["rim"] switch { "" => Rim.Brown, "none" => null, var color => Color.Parse(color) }; }
        catch (FormatException fault) { throw new ContentFault(0, fault.Message); }
        var trim = row["trim"] switch
        {
            "" => Trim.Nothing,
            "yes" => Trim.Empty,
            "corners" => Trim.Corners,
            _ => throw new ContentFault(0, "trim is \"yes\", \"corners\" or empty."),
        };
        var folder = row["folder"] == "" ? "" : row["folder"] + "/";
        var ending = Path.HasExtension(row["name"]) ? "" : ".png";
        return new RecipeRow(file.Folder + folder + row["name"] + ending, row.Line, Recipe.Parse(row["recipe"]), rim, SizeOf(row["size"]), trim)
        {
            Look = string.Join('\t', row["recipe"], row["rim"], row["size"], row["trim"], row["fill"]),
            Fill = FillOf(row["fill"]),
        };
    }

    static float FillOf(string text) => text == "" ? 0
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var percent) && percent is > 0 and <= 100 ? percent / 100
        : throw new ContentFault(0, $"\"{text}\" is no part of a picture in percent.");

    static Vector2 SizeOf(string text)
    {
        if (text == "") return new Vector2(UsualSize);
        var sides = text.Split('x').Select(s => float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out var side) ? side : 0).ToArray();
        return sides.Length <= 2 && sides.All(s => s is > 0 and <= 1280)
            ? new Vector2(sides[0], sides[^1]) : throw new ContentFault(0, $"\"{text}\" is no size in canvas units.");
    }
}
