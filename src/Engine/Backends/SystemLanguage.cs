using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarnmere.Engine.Backends;

/// <summary>Asks the system for the player's language. The runtime cannot provide it, since the program runs with one fixed culture.</summary>
public static partial class SystemLanguage
{
    const string Unknown = "en";

    /// <summary>Two letters, "pt" for "pt_BR.UTF-8".</summary>
    public static string Find()
    {
        var name = OperatingSystem.IsWindows() ? AskWindows() : OperatingSystem.IsMacOS() ? AskMac() : AskEnvironment();
        var letters = name.TakeWhile(char.IsAsciiLetter).ToArray();
        return letters.Length == 2 ? new string(letters).ToLowerInvariant() : Unknown;
    }

    /// <summary>The first of these that is set decides; LANGUAGE is a list for texts only, "de:en".</summary>
    static string AskEnvironment() =>
        new[] { "LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static v => !string.IsNullOrEmpty(v))
            ?? "";

    static string AskMac()
    {
        try
        {
            using var asking = Process.Start(new ProcessStartInfo("/usr/bin/defaults", ["read", "-g", "AppleLocale"]) { RedirectStandardOutput = true })!;
            return asking.StandardOutput.ReadToEnd();
        }
        catch (Exception failure)
        {
            Log.Warning($"The system does not tell its language: {failure.Message}");
            return "";
        }
    }

    static string AskWindows()
    {
        const uint byName = 8;
        var names = new ushort[256];
        var length = (uint)names.Length;
        return GetUserPreferredUILanguages(byName, out _, names, ref length) ? MemoryMarshal.Cast<ushort, char>(names).ToString() : "";
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetUserPreferredUILanguages(uint flags, out uint count, [Out] ushort[] names, ref uint length);
}
