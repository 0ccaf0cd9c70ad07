/*
 * Holds a tree in its written form, before TreeBuilder binds it to a class of agents, and carries
 * it to and from bytes. Write and Read go through the nodes depth first and must keep the same
 * order: name, line, counted settings, counted children. A change to one needs the same change in
 * the other.
 */
namespace Kazro.Engine;

/// <summary>A node of a behaviour tree as it was written: a name, its settings and its children.</summary>
public sealed record TreeSource(string Name, int Line, List<KeyValuePair<string, string>> Settings, List<TreeSource> Children)
{
    public string? this[string setting]
    {
        get
        {
            // The first setting of that name wins; null tells an absent one from an empty one.
            foreach ((string name, string value) in Settings) if (name == setting) return value;
            return null;
        }
    }

    /// <summary>The form in which bundles hold it.</summary>
    public void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write7BitEncodedInt(Line);
        writer.Write7BitEncodedInt(Settings.Count);
        foreach ((string name, string value) in Settings) { writer.Write(name); writer.Write(value); }
        writer.Write7BitEncodedInt(Children.Count);
        foreach (TreeSource child in Children) child.Write(writer);
    }

    public static TreeSource Read(byte[] data)
    {
        using var reader = new BinaryReader(new MemoryStream(data));
        return Read(reader, 0);
    }

    static TreeSource Read(BinaryReader reader, int depth)
    {
        // The root has depth 0, so 200 levels below it are allowed. Damaged data thus ends in an
        // exception that BehaviourTree.Load logs, rather than in a stack overflow, which can't be
        // caught.
        if (depth > 200) throw new InvalidDataException("the tree is damaged");
        string name = reader.ReadString();
        int line = reader.Read7BitEncodedInt();
        var settings = new List<KeyValuePair<string, string>>();
        for (int i = reader.Read7BitEncodedInt(); i > 0; i--) settings.Add(new(reader.ReadString(), reader.ReadString()));
        var children = new List<TreeSource>();
        for (int i = reader.Read7BitEncodedInt(); i > 0; i--) children.Add(Read(reader, depth + 1));
        return new TreeSource(name, line, settings, children);
    }
}
