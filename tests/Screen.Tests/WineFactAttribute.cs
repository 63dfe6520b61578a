namespace Tarnmere.Screen.Tests;

/// <summary>A test with a program for Windows. It is left out where Wine is not installed.</summary>
sealed class WineFactAttribute : FactAttribute
{
    public WineFactAttribute() => Skip = VirtualScreen.WhyNot ?? (VirtualScreen.IsInstalled(Wine.Program) ? null : "wine is not installed.");
}
