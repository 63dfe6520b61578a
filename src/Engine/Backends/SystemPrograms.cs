using System.ComponentModel;
using System.Diagnostics;

namespace Tarnmere.Engine.Backends;

/// <summary>Opens web and mailto URLs with the system's default program.</summary>
internal static class SystemPrograms
{
    /// <summary>False when there is no such program, and for anything but a page or a mail.</summary>
    public static bool Open(Uri address)
    {
        if (address.Scheme is not ("https" or "http" or "mailto")) return false;
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception fault)
        {
            Log.Warning($"{address} cannot be opened: {fault.Message}");
            return false;
        }
    }
}
