using Tarnmere.Engine.Assets.Renewal;

namespace Tarnmere.Game.Core.Assets;

/// <summary>Where newer content comes from: settings, empty by default. The game then keeps to the content that it came with.</summary>
public static class ContentHosts
{
    /// <summary>A web address, or a folder.</summary>
    public static string Primary => Host.Current.Preferences.GetString("ContentHost");

    /// <summary>A second web address that serves the same files, used when the first one does not respond.</summary>
    public static string Alternative => Host.Current.Preferences.GetString("AlternativeContentHost");

    /// <summary>The address of the same file on the alternative host.</summary>
    internal static Uri ReplaceVersionInUrl(Uri file)
    {
        var (primary, alternative) = (RenewableContent.WebAddress(Primary), RenewableContent.WebAddress(Alternative));
        return alternative != null && primary?.IsBaseOf(file) == true ? new Uri(alternative, primary.MakeRelativeUri(file)) : file;
    }
}
