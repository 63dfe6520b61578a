namespace Tarnmere.Engine.Tests;

/// <summary>Allows a test to log errors that contain this text. Any other logged error fails it.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ExpectsErrorAttribute(string text) : Attribute
{
    public string Text => text;
}
