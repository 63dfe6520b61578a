using Tarnmere.Playtest.Subjects;

namespace Tarnmere.Playtest;

/// <summary>Everything that the bot can play. An earlier subject gets its turn first.</summary>
static class SubjectList
{
    public static ISubject[] For(Bot bot) =>
    [
        .. bot.Kind == PlayerKind.Monkey ? (ISubject[])[new Interruptions(bot), new Monkey(bot)] : [],
        new Videos(bot),
        new Guides(bot),
        new Glass(bot),
        .. bot.Kind == PlayerKind.Hints ? [new Hints(bot)] : OfOwnAccord(bot),
        new WayOut(bot),
    ];

    static ISubject[] OfOwnAccord(Bot bot) =>
    [
        new Gifts(bot),
        new Customers(bot),
        // Before the main board uses up the energy.
        .. bot.Kind == PlayerKind.Homebody ? [] : Activities(bot),
        new Cards(bot),
        new Pickups(bot),
        new Merges(bot),
        new Makers(bot),
        new Storage(bot),
        new Generators(bot),
        new Book(bot),
        new AquariumList(bot),
        new Story(bot),
        new FishShop(bot),
    ];

    static ISubject[] Activities(Bot bot) =>
    [
        new Bingo(bot),
        new Dig(bot),
        new FossilHunt(bot),
        new Pier(bot),
        new DiceKitchen(bot),
        new SideBoards(bot),
    ];
}
