using System.Text.RegularExpressions;
using Tarnmere.Game.Activities.BranchLine;
using static WYNMessage.MessageType;

namespace Tarnmere.Game.Tests.Core;

/// <summary>The bus drops a message without listeners silently, so a lost publisher or listener is looked for in the source.</summary>
public sealed class MessageWiringTests
{
    static readonly MessageType[] Unused = [SellItemfromBag, RevertItemfromBag, ClearPool];
    static readonly MessageType[] OnlyPublished = [GeneratorInCD, MonoPolyMoneyChange];
    static readonly MessageType[] OnlyReceived = [DoubleReward, RefreshGemPackShop];

    /// <summary>Both sides take these from their theme instead of naming them.</summary>
    static readonly MessageType[] Themed = [BranchLineTheme.Ball.CountMessage, BranchLineTheme.Garden.CountMessage];

    [Fact]
    public void EveryMessageHasAPublisherAndAListener()
    {
        var statements = Directory.EnumerateFiles(Path.Combine(ProjectFolder.Path, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(static file => Regex.Replace(File.ReadAllText(file), "//.*", "").Split(';')).ToArray();

        Assert.Equal(Unused.Concat(OnlyReceived).Order(), MissingFrom(statements, @"\b(Publish\w+|Print)\("));
        Assert.Equal(Unused.Concat(OnlyPublished).Order(), MissingFrom(statements, @"\b(Listen|AddListener)\(|MessageType\[\]"));
    }

    /// <summary>The types that no statement matching the pattern names.</summary>
    static IEnumerable<MessageType> MissingFrom(string[] statements, string pattern)
    {
        var named = statements.Where(s => Regex.IsMatch(s, pattern)).SelectMany(static s => Regex.Matches(s, @"\bMessageType\.(\w+)"));
        return Enum.GetValues<MessageType>().Except(Themed).Except(named.Select(static m => Enum.Parse<MessageType>(m.Groups[1].Value)));
    }
}
