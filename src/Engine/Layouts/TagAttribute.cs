namespace Tarnmere.Engine.Layouts;

/// <summary>Lets a tag of layouts stand for this component. A tag that exists already gets it in addition: every label its translation, say.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TagAttribute(string tag) : Attribute
{
    public string Tag => tag;
}
