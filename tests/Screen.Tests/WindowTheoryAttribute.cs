namespace Tarnmere.Screen.Tests;

/// <summary>The same as <see cref="WindowFactAttribute"/> for a table of cases.</summary>
sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute() => Skip = VirtualScreen.WhyNot;
}
