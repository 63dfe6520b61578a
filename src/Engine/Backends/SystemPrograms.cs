using System.ComponentModel;
using System.Diagnostics;

namespace Tarnmere.Engine.Backends;

/// <summary>Opens web and mailto URLs and texts with the system's default program.</summary>
internal static class SystemPrograms
{
    /// <summary>False when there is no such program, and for anything but a page or a mail.</summary>
    public static bool Open(Uri address) => address.Scheme is "https" or "http" or "mailto" && Start(address.AbsoluteUri);

    /// <summary>Opens a text of the game in the system's editor. False when there is none.</summary>
    public static bool Show(string title, string text)
    {
        try
        {
            var file = Path.Combine(Directory.CreateTempSubdirectory(title).FullName, $"{title}.txt");
            File.WriteAllText(file, text);
            return Start(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The text cannot be written: {failure.Message}");
            return false;
        }
    }

    static bool Start(string document)
    {
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(document) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception fault)
        {
            Log.Warning($"{document} cannot be opened: {fault.Message}");
            return false;
        }
    }
}
