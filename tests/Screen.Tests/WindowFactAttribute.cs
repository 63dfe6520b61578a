namespace Tarnmere.Screen.Tests;

/// <summary>A test that needs a window. It is left out where no virtual screen can be made.</summary>
sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute() => Skip = VirtualScreen.WhyNot;
}
