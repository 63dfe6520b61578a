namespace Tarnmere.Engine.Layouts;

/// <summary>
/// Marks a method that fills a window with sample data: an empty bag, a full one, the longest name. Preview and tests
/// call it by its name.
/// </summary>
/// <remarks>
/// The method has no parameters. An instance method is called when the window is in the scene; a static one before that,
/// for what the window expects to be there already. Both may share a name.
/// </remarks>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DataSetAttribute(string name) : Attribute
{
    public string Name => name;
}
