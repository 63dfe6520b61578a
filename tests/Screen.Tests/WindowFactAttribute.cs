namespace Tarnmere.Screen.Tests;

/// <summary>A test that needs a window. It is left out where no virtual screen can be made.</summary>
sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (VirtualScreen.Missing is { Length: > 0 } missing) Skip = $"{missing} is not installed.";
    }
}
