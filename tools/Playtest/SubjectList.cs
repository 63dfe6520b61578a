using Tarnmere.Playtest.Subjects;

namespace Tarnmere.Playtest;

/// <summary>Everything that the bot can play. An earlier subject gets its turn first.</summary>
static class SubjectList
{
    public static ISubject[] For(Bot bot) =>
    [
        new Monkey(bot),
        new Videos(bot),
        new Guides(bot),
        new Glass(bot),
        new Gifts(bot),
        new Customers(bot),
        new Bingo(bot),

        // Activities go here, before the main board uses up the energy.
        new Dig(bot),
        new FossilHunt(bot),
        new Pier(bot),
        new DiceKitchen(bot),
        new SideBoards(bot),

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
        new WayOut(bot),
    ];
}
