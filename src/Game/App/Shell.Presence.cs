namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>Whether the game runs as a whole: scenes can also be looked at alone.</summary>
    public static bool IsThere => Instance.HasValue;
}
