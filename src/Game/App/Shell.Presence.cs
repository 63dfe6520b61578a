namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>Whether a shell exists. Previews and tests can load a scene without one.</summary>
    public static bool IsThere => Instance.HasValue;
}
