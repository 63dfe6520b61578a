namespace Tarnmere.Engine.Layouts;

/// <summary>A source location: the address of the layout and the line, 1-based.</summary>
internal readonly record struct Place(string Address, int Line);

/// <summary>One attribute as it was written.</summary>
internal readonly record struct ElementAttribute(string Name, string Value, Place Place);

/// <summary>One element of a layout file as it was written.</summary>
internal sealed class Element(string tag, Place place)
{
    public string Tag { get; } = tag;
    public Place Place { get; } = place;
    public List<ElementAttribute> Attributes { get; } = [];
    public List<Element> Children { get; } = [];

    /// <summary>A tag with a capital is a component of the element around it; all others are nodes of their own.</summary>
    public bool IsComponent => char.IsAsciiLetterUpper(Tag[0]);

    public string? Get(string name) => Find(name)?.Value;

    public ElementAttribute? Find(string name)
    {
        foreach (var attribute in Attributes)
            if (attribute.Name == name) return attribute;
        return null;
    }

    /// <summary>Sets an attribute and moves it to the end, so that it overrides the others.</summary>
    public void Set(ElementAttribute attribute)
    {
        Attributes.RemoveAll(a => a.Name == attribute.Name);
        Attributes.Add(attribute);
    }
}
