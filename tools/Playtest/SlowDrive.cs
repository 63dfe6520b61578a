namespace Tarnmere.Playtest;

/// <summary>Lets background loads take as long as on a player's machine: most of them little, now and then one much.</summary>
/// <param name="longest">Seconds.</param>
sealed class SlowDrive(RandomSource random, double longest)
{
    /// <summary>Seconds of the shortest load, of the longest one on an ordinary drive, and of the longest one on a busy drive.</summary>
    const double Shortest = 0.03, Ordinary = 0.2, Busy = 6;

    /// <summary>An ordinary drive, or for the monkey any from there to a busy one.</summary>
    public static SlowDrive For(PlayerKind player, RandomSource random) =>
        new(random, player == PlayerKind.Monkey ? Between(Ordinary, Busy, random.NextDouble()) : Ordinary);

    public double LoadTimeOf(string address) => Between(Shortest, longest, Math.Pow(random.NextDouble(), 2));

    static double Between(double least, double most, double part) => least * Math.Pow(most / least, part);
}
