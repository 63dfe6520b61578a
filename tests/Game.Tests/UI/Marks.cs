using Tarnmere.Game.Board;

namespace Tarnmere.Game.Tests.UI;

/// <summary>The marks that tell the state of a cell: a padlock, a tick, a red dot, a price.</summary>
static class Marks
{
    /// <summary>Compares cells of one kind in different states, one after the other.</summary>
    /// <param name="cells">
    /// The state; what leads to a cell in that state; the nodes, or the sections of an item, by which a player knows it. What marks one
    /// state must not be seen in the others.
    /// </param>
    public static void Check(params (string State, Func<Component> Cell, string Marks)[] cells)
    {
        var marks = cells.SelectMany(static row => row.Marks.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Distinct().ToList();
        var expected = cells.Select(row => Line(row.State, row.Marks.Split(' ')));
        var actual = cells.Select(row => Line(row.State, SeenIn(row.Cell().Node)));
        // A failure shows the place of the difference in a text, but only the start of each row of a list.
        Assert.Equal(string.Join('\n', expected), string.Join('\n', actual));

        string Line(string state, IEnumerable<string> seen) => $"{state}: {string.Join(' ', marks.Intersect(seen))}";
    }

    static IEnumerable<string> SeenIn(Node node)
    {
        if (!node.InScene || node.Scale == Vector2.Zero || node.Get<Group>() is { Opacity: 0 }) return [];
        var sections = (node.Get<AssembleItem>()?.mSections ?? []).Where(static section => section.mTf is { InScene: true });
        return [node.Name, .. sections.Select(static section => section.GetType().Name), .. node.Children.SelectMany(SeenIn)];
    }
}
