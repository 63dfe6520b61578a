namespace Tarnmere.ContentBuilder.Checks;

/// <summary>All checks, in the order in which they run.</summary>
internal static class ContentChecks
{
    public static readonly IReadOnlyList<IContentCheck> All =
    [
        new NeedCheck(),
        new RigCheck(),
        new FigureCheck(),
        new AquariumCheck(),
        new LayoutCheck(),
        new PriceCheck(),
        new TableCheck(),
        new Rules.RulesCheck(),
    ];
}
