using System.Runtime.InteropServices;

namespace Tarnmere.Game.Core.Services;

/// <summary>System information about the device. Nothing in it identifies the player.</summary>
/// <param name="Kind">"Desktop".</param>
/// <param name="Graphics">The interface through which the game draws, "OpenGL 3.3".</param>
public sealed record DeviceFacts(string Model, string Kind, string System, string Processor, string Graphics)
{
    public static DeviceFacts OfThisDevice() =>
        new(FindModel(), "Desktop", RuntimeInformation.OSDescription, FindProcessor(), Host.Current.Backend.Graphics.Name);

    static string FindModel() => FirstLine("/sys/class/dmi/id/product_name", "") ?? (OperatingSystem.IsMacOS() ? "Mac" : "PC");

    static string FindProcessor() =>
        Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") ??
        FirstLine("/proc/cpuinfo", "model name")?.Split(':')[^1].Trim() ??
        RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>Null where the system keeps no such file, or no such line in it.</summary>
    static string? FirstLine(string file, string start)
    {
        try { return File.Exists(file) ? File.ReadLines(file).FirstOrDefault(l => l.StartsWith(start, StringComparison.Ordinal)) : null; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} cannot be read: {failure.Message}");
            return null;
        }
    }
}
