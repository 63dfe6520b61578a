namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Checks that the tables together make a game that can be played to its end.</summary>
internal sealed class RulesCheck : IContentCheck
{
    static readonly IGameRules[] Subjects =
    [
        new TextRules(), new ItemRules(), new BookRules(), new SourceRules(), new RecipeRules(), new LevelRules(), new CustomerRules(),
        new BingoRules(), new BoardRules(), new AquariumRules(), new StoryRules(), new TalkRules(), new GiftRules(), new ActivityRules(), new MineRules(),
        new NamedRules(),
    ];

    public void Run(ContentView content)
    {
        var tables = new GameTables(content);
        // Small test fixtures have no game tables.
        if (tables.Items.Count == 0) return;
        foreach (var subject in Subjects) subject.Check(tables);
    }
}
