using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.App;

/// <summary>Where the game takes over from the program that made the engine.</summary>
public static class Game
{
    /// <summary>Called once, before the first frame.</summary>
    public static void Begin(Host host)
    {
        // Layouts name the game's classes.
        Vocabulary.Current.Add(typeof(Game).Assembly);
        new Node("water", host.Root).FillParent().Add(new Waves());
    }
}
