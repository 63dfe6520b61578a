namespace Tarnmere.Game.App;

public sealed partial class Shell
{
    /// <summary>The game's version, "1.2.3".</summary>
    public static string Version => typeof(Shell).Assembly.GetName().Version!.ToString(3);

    /// <summary>The part of the game's version that content depends on: "1.2" of 1.2.3.</summary>
    public static string GetCDNVersion() => typeof(Shell).Assembly.GetName().Version!.ToString(2);
}
