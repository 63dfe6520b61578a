namespace Tarnmere.Game.App.Settings;

/// <summary>Where players find help and the game's pages. The build sets them (build/Addresses.props); a preference takes their place.</summary>
static class Addresses
{
    /// <summary>A mail address, or empty.</summary>
    public static string Support => Find("SupportAddress", "Tarnmere.Support");

    /// <summary>A page of the game's site, or null when there is no site.</summary>
    public static Uri? PageOf(string name) =>
        Uri.TryCreate($"{Find("Site", "Tarnmere.Site").TrimEnd('/')}/{name}", UriKind.Absolute, out var page) && !page.IsFile ? page : null;

    static string Find(string preference, string option) =>
        Host.Current.Preferences.GetString(preference) is { Length: > 0 } own ? own : AppContext.GetData(option) as string ?? "";
}
