namespace Tarnmere.Engine.Storage;

/// <summary>The system's folder for per-user application data.</summary>
public static class PlayerFolder
{
    /// <summary>
    /// Linux: $XDG_DATA_HOME or ~/.local/share; macOS: ~/Library/Application Support; Windows: %LOCALAPPDATA%.
    /// The folder may not exist yet.
    /// </summary>
    public static string Of(string product) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), product);
}
