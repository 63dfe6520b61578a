using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Core.Services;

namespace Tarnmere.Game.App.Settings;

/// <summary>Composes a support mail with the device's details in the player's mail program.</summary>
public static class SupportMail
{
    /// <summary>Opens the player's mail program. False when there is none.</summary>
    /// <param name="language">The language in which the player sees the game.</param>
    /// <param name="details">Further lines, such as what went wrong.</param>
    public static bool Write(LanguageEnum language, string details = "") =>
        Uri.TryCreate(Compose(Addresses.Support, DeviceFacts.OfThisDevice(), language, details + PlaceOfReport), UriKind.Absolute, out var mail)
        && Host.Current.Backend.Open(mail);

    /// <summary>A mail program attaches no file by itself, so the player learns where it lies.</summary>
    static string PlaceOfReport => CrashReportSetup.Written is { } file ? $"Crash report, please attach it:{file}\n" : "";

    internal static string Compose(string address, DeviceFacts device, LanguageEnum language, string details)
    {
        var body = "\n\n\n\nThe following information is valuable for us to analyze and solve your issues.Please keep it.\n " +
            $"Game Version:{Shell.Version}\n" +
            $"Device info:{device.Model}{device.Kind}\n" +
            $"OS info:{device.System}\n" +
            $"CPU info:{device.Processor}\n" +
            $"GPU info:{device.Graphics}\n" +
            $"Language info:{language}\n" +
            details;
        return $"mailto:{address}?subject={Uri.EscapeDataString($"Tarnmere{Shell.Version} Support")}&body={Uri.EscapeDataString(body)}";
    }
}
