namespace Tarnmere.Engine.Storage;

/// <summary>Where the system wants a program to keep what belongs to the player.</summary>
public static class PlayerFolder
{
    /// <summary>
    /// Linux: $XDG_DATA_HOME or ~/.local/share; macOS: ~/Library/Application Support; Windows: %LOCALAPPDATA%.
    /// The folder may not exist yet.
    /// </summary>
    public static string Of(string product) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), product);
}
