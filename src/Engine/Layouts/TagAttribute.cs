namespace Tarnmere.Engine.Layouts;

/// <summary>Maps a layout tag to this component. If the tag exists already, the component is added to those that it creates.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TagAttribute(string tag) : Attribute
{
    public string Tag => tag;
}
