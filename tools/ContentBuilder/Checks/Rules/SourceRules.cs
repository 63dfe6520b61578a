using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Generators and makers: no divisor is 0, each working one produces something, and every player gets one of each.</summary>
internal sealed class SourceRules : IGameRules
{
    // The boards of the ball and the wonder garden bring theirs themselves.
    static readonly int[] OfSideBoards = [1021, 1023];

    public void Check(GameTables tables)
    {
        var reach = tables.Reach;
        foreach (var generator in tables.Generators.Values)
        {
            tables.Need(generator.RecoverPoint > 0, generator, "RecoverPoint must be above 0: the time for one tap is RecoverCD divided by it.");
            tables.Need(generator.RecoverCD > 0, generator, "RecoverCD must be above 0, or it never rests.");
            tables.Need(generator.RecoverPerGem > 0, generator, "RecoverPerGem must be above 0: the price in gems is the time divided by it.");
            foreach (var production in generator.Productions ?? [])
                tables.Need(production.y > 0, generator, $"Productions: {production.x} has no weight.");
            if (OfSideBoards.Contains(generator.MergeType)) continue;
            tables.Need(generator.CanUseTime > 0 == generator.Productions is { Length: > 0 }, generator,
                "a generator that works gives something, and a part of one gives nothing (CanUseTime, Productions).");
        }
        foreach (var chain in tables.Generators.Values.Where(static g => !OfSideBoards.Contains(g.MergeType))
            .Concat<BaseMergeTableData>(tables.Makers.Values).DistinctBy(static s => s.MergeType))
            tables.Need(reach.OpensAt(chain.MergeType) <= tables.Levels.Count, chain, $"no level and no customer ever brings a {chain.MergeType} that works.");
        foreach (var line in tables.Items.Values.Where(static i => i is { PropType: 0, RecipeLevel: > 0 }).DistinctBy(static i => i.MergeType))
            tables.Need(reach.GeneratorsOf(line.MergeType).Any(), line, $"customers ask for items of {line.MergeType}, but no generator gives them.");
        CheckFirstBoat(tables);
    }

    /// <summary>The tutorial waits for the fish that the first boat brings.</summary>
    static void CheckFirstBoat(GameTables tables)
    {
        if (tables.Generators.GetValueOrDefault(ConstData.kGuideBoatID) is not { } boat || tables.Find(ConstData.kGuideFishItemID) is not { } fish) return;
        var catches = (boat.Productions ?? []).Where(p => tables.Find(p.x)?.MergeType == fish.MergeType).Select(static p => p.x);
        tables.Need(catches.SequenceEqual([fish.ID]), boat,
            $"Productions: of the line {fish.MergeType} the first boat gives {fish.ID} alone, or the tutorial stands still.");
    }
}
