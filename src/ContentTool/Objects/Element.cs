using System.Xml;

namespace Kazro.ContentTool;

/// <summary>An XML element that knows where it stands.</summary>
sealed class Element(string name, string file, int line)
{
    public string Name => name;
    public string File => file;
    public int Line => line;
    /// <summary>Whoever used the template that this comes from: that is where an author looks for a mistake.</summary>
    public Element? User { get; init; }
    public Dictionary<string, string> Attributes { get; } = [];
    public List<Element> Children { get; } = [];

    public string? this[string attribute] => Attributes.GetValueOrDefault(attribute);

    /// <summary>Reads an attribute that has a meaning of its own, so that what remains are fields.</summary>
    public string? Take(string attribute) => Attributes.Remove(attribute, out string? value) ? value : null;

    public float Number(string attribute, float otherwise) =>
        this[attribute] is { } text ? Sweep.Number(text) ?? throw Fault($"{attribute}=\"{text}\" is no number") : otherwise;

    /// <summary>Reads a number as <see cref="Take(string)"/> reads a text.</summary>
    public float Take(string attribute, float otherwise)
    {
        float number = Number(attribute, otherwise);
        Attributes.Remove(attribute);
        return number;
    }

    /// <summary>The same element, with attributes of its own, around other children.</summary>
    public Element With(IEnumerable<Element> children)
    {
        var copy = new Element(name, file, line) { User = User };
        foreach ((string attribute, string value) in Attributes) copy.Attributes[attribute] = value;
        copy.Children.AddRange(children);
        return copy;
    }

    public ContentFault Fault(string reason) =>
        User is null ? new(file, line, reason) : new(User.File, User.Line, $"{reason} ({file}({line}))");

    public static Element Read(SourceFile source)
    {
        using Stream stream = source.Open();
        return Read(stream, source.Path);
    }

    public static Element Read(Stream stream, string file)
    {
        var settings = new XmlReaderSettings
        {
            IgnoreComments = true,
            IgnoreWhitespace = true,
            DtdProcessing = DtdProcessing.Prohibit,
        };
        using XmlReader reader = XmlReader.Create(stream, settings);
        try
        {
            reader.MoveToContent();
            Element root = Read(reader, file);
            while (reader.Read()) { }  // nothing may follow
            return root;
        }
        catch (XmlException e) { throw new ContentFault(file, e.LineNumber, e.Message); }
    }

    static Element Read(XmlReader reader, string file)
    {
        var element = new Element(reader.LocalName, file, ((IXmlLineInfo)reader).LineNumber);
        bool isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute()) element.Attributes[reader.LocalName] = reader.Value;
        if (isEmpty) return element;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element) element.Children.Add(Read(reader, file));
            else
            {
                throw new ContentFault(file, ((IXmlLineInfo)reader).LineNumber,
                    $"text has no place in <{element.Name}>: write it into an attribute");
            }
        }
        return element;
    }
}
