using System.Xml;
using Tarnmere.Engine.Assets;

namespace Tarnmere.Engine.Layouts;

/// <summary>Parses and writes the XML of layout files.</summary>
internal static class LayoutText
{
    static readonly XmlReaderSettings Settings = new()
    {
        IgnoreComments = true,
        IgnoreWhitespace = true,
        IgnoreProcessingInstructions = true,
        DtdProcessing = DtdProcessing.Prohibit,
    };

    public static Element Read(string address, ReadOnlyMemory<byte> bytes)
    {
        using var xml = XmlReader.Create(new MemoryStream(bytes.ToArray(), writable: false), Settings);
        var lines = (IXmlLineInfo)xml;
        var open = new Stack<Element>();
        try
        {
            while (xml.Read())
            {
                switch (xml.NodeType)
                {
                    case XmlNodeType.Element:
                        var element = new Element(xml.LocalName, new Place(address, lines.LineNumber));
                        var isEmpty = xml.IsEmptyElement;
                        while (xml.MoveToNextAttribute())
                            element.Attributes.Add(new ElementAttribute(xml.LocalName, xml.Value, new Place(address, lines.LineNumber)));
                        if (open.Count > 0) open.Peek().Children.Add(element);
                        if (open.Count == 0 && isEmpty) return element;
                        if (!isEmpty) open.Push(element);
                        break;
                    case XmlNodeType.EndElement:
                        var ended = open.Pop();
                        if (open.Count == 0) return ended;
                        break;
                    case XmlNodeType.Text or XmlNodeType.CDATA:
                        throw new ContentFault(lines.LineNumber, $"\"{xml.Value.Trim()}\" stands between the elements; texts belong into attributes.");
                }
            }
        }
        catch (XmlException failure)
        {
            throw new ContentFault(failure.LineNumber, failure.Message);
        }
        throw new ContentFault(0, "The file holds no element.");
    }

    public static byte[] Write(Element root)
    {
        var bytes = new MemoryStream();
        using (var xml = XmlWriter.Create(bytes, new XmlWriterSettings { OmitXmlDeclaration = true })) Write(root, xml);
        return bytes.ToArray();
    }

    static void Write(Element element, XmlWriter xml)
    {
        xml.WriteStartElement(element.Tag);
        foreach (var attribute in element.Attributes) xml.WriteAttributeString(attribute.Name, attribute.Value);
        foreach (var child in element.Children) Write(child, xml);
        xml.WriteEndElement();
    }
}
