namespace Tarnmere.Game.App;

/// <summary>Where the game takes over from the program that made the engine.</summary>
public static class Game
{
    /// <summary>Called once, before the first frame.</summary>
    public static void Begin(Host host) => new Node("water", host.Root).FillParent().Add(new Waves());
}
