using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>One picture of a table of recipes.</summary>
/// <param name="Rim">Null for a picture without the treatment.</param>
/// <param name="Size">Width and height in canvas units, rim included, before it is trimmed.</param>
internal sealed record RecipeRow(string Address, int Line, Recipe Recipe, Color? Rim, float Size, bool IsTrimmed)
{
    /// <summary>Everything in the row that decides the look.</summary>
    public required string Look { get; init; }

    public Picture Draw(Illustrations illustrations, Func<string, string?> drawings)
    {
        var picture = Recipe.Draw(Size, Rim, illustrations, drawings);
        if (picture.DrawnArea is not { Width: > 0 } drawn) throw new ContentFault(0, "nothing is drawn in this picture.");
        return IsTrimmed ? picture.Crop(drawn) : picture;
    }
}
