using System.Xml.Linq;

namespace Kazro.Client.Tests;

/// <summary>Trees written inside a test.</summary>
static class StoryGame
{
    /// <summary>The file that the content tool would make of them.</summary>
    public static TextAsset Tree(string xml)
    {
        using var bytes = new MemoryStream();
        Source(XElement.Parse($"<Tree>{xml}</Tree>")).Write(new BinaryWriter(bytes));
        return new TextAsset(bytes.ToArray());
    }

    static TreeSource Source(XElement e) =>
        new(e.Name.LocalName, 1, [.. e.Attributes().Select(static a => KeyValuePair.Create(a.Name.LocalName, a.Value))],
            [.. e.Elements().Select(Source)]);
}
