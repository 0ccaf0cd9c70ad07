/*
 * Serialises a node tree or a single data object into one byte array. Number first gives nodes and
 * components their numbers, then WriteTree or WriteValue fills the body, collecting texts, classes
 * and fields in tables as they are met. Finish puts the tables in front, so the result reads
 * texts, classes, node count, body. Each Write uses a new writer, as tables and numbers hold for
 * one result only.
 */
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Kazro.ContentTool;

/// <summary>Writes authored objects in the binary form that the engine's tree reader describes.</summary>
sealed partial class TreeWriter
{
    readonly List<string> _texts = [];
    readonly Dictionary<string, int> _textNumbers = [];
    /// <summary>
    /// A class's number is its index here. Its field list grows as objects set fields, so fields
    /// that no object sets are left out.
    /// </summary>
    readonly List<(Type Type, List<FieldInfo> Fields)> _classes = [];
    readonly Dictionary<Type, int> _classNumbers = [];
    readonly List<NodeModel> _nodes = [];
    readonly List<ObjectModel> _components = [];
    readonly MemoryStream _body = new();

    public static byte[] Write(IEnumerable<NodeModel> roots)
    {
        var writer = new TreeWriter();
        // All roots are numbered before anything is written, since a reference may point ahead and
        // component references depend on the total of nodes.
        foreach (NodeModel root in roots) writer.Number(root);
        writer.WriteTree();
        return writer.Finish(writer._nodes.Count);
    }

    public static byte[] Write(ObjectModel data)
    {
        var writer = new TreeWriter();
        writer.WriteValue(new Value.Record(data));
        return writer.Finish(0);
    }

    /// <summary>
    /// Parents are numbered before their children, so a parent's entry comes first in the body.
    /// </summary>
    void Number(NodeModel node)
    {
        node.Number = _nodes.Count;
        _nodes.Add(node);
        foreach (ObjectModel component in node.Components)
        {
            component.Number = _components.Count;
            _components.Add(component);
        }
        foreach (NodeModel child in node.Children) Number(child);
    }

    void WriteTree()
    {
        foreach (NodeModel node in _nodes)
        {
            // 0 marks a root; other nodes give their parent's number plus one.
            WriteCount(node.Parent is null ? 0 : node.Parent.Number + 1);
            WriteText(node.Name);
            bool hasTag = node.Tag.Length > 0;
            bool hasPosition = node.Position != Vector3.Zero;
            bool hasRotation = node.Rotation != Quaternion.Identity;
            bool hasScale = node.Scale != Vector3.One;
            bool hasComponents = node.Components.Count > 0;
            // The bits tell which parts follow, and parts at their default are left out. An active
            // node with a position and components gives 1 + 4 + 32 = 37.
            _body.WriteByte((byte)((node.Active ? 1 : 0) | (hasTag ? 2 : 0) | (hasPosition ? 4 : 0) | (hasRotation ? 8 : 0)
                | (hasScale ? 16 : 0) | (hasComponents ? 32 : 0)));
            _body.WriteByte((byte)node.Layer);
            if (hasTag) WriteText(node.Tag);
            if (hasPosition) WritePlain(node.Position);
            if (hasRotation) WritePlain(node.Rotation);
            if (hasScale) WritePlain(node.Scale);
            if (!hasComponents) continue;
            WriteCount(node.Components.Count);
            foreach (ObjectModel component in node.Components)
            {
                WriteCount(ClassNumber(component.Type));
                _body.WriteByte(component.IsOn ? (byte)1 : (byte)0);
            }
        }
        // Fields follow in a second pass, in numbering order, when all nodes and component classes
        // are already listed.
        foreach (ObjectModel component in _components) WriteFields(component);
    }

    void WriteFields(ObjectModel target)
    {
        List<FieldInfo> known = _classes[ClassNumber(target.Type)].Fields;
        WriteCount(target.Fields.Count);
        foreach ((FieldInfo field, Value value) in target.Fields)
        {
            // The number is settled before the value is written, as a nested record of the same
            // class may add to this list.
            int number = known.IndexOf(field);
            if (number < 0)
            {
                number = known.Count;
                known.Add(field);
            }
            WriteCount(number);
            WriteValue(value);
        }
    }

    void WriteValue(Value value)
    {
        // No kind is written with a value, so the field's type must tell how to read it. For
        // references 0 is none, 1 precedes a template's path, then come nodes and components: with
        // 3 nodes, nodes are 2 to 4 and the first component is 5.
        switch (value)
        {
            case Value.Plain plain: _body.Write(plain.Bytes); break;
            case Value.Text text: WriteText(text.Content); break;
            case Value.Asset asset:
                if (asset.IsTemplate) WriteCount(1);
                WriteText(asset.Path);
                break;
            case Value.Node node: WriteCount(node.Target.Number + 2); break;
            case Value.Component component: WriteCount(component.Target.Number + _nodes.Count + 2); break;
            case Value.Record record:
                WriteCount(ClassNumber(record.Content.Type) + 1);
                WriteFields(record.Content);
                break;
            case Value.Items items:
                WriteCount(items.Content.Count);
                foreach (Value item in items.Content) WriteValue(item);
                break;
            default: WriteCount(0); break;
        }
    }

    int ClassNumber(Type type)
    {
        if (_classNumbers.TryGetValue(type, out int number)) return number;
        _classes.Add((type, []));
        return _classNumbers[type] = _classes.Count - 1;
    }

    // Texts and classes are complete only now, and come first.
    byte[] Finish(int nodes)
    {
        byte[] body = _body.ToArray();
        // The body is copied out first, because the same stream now builds the tables.
        _body.SetLength(0);
        WriteCount(_classes.Count);
        foreach ((Type type, List<FieldInfo> fields) in _classes)
        {
            WriteText(NameOf(type));
            WriteCount(fields.Count);
            foreach (FieldInfo field in fields)
            {
                WriteText(field.Name);
                WriteText(field.FieldType.ToString());
            }
        }
        WriteCount(nodes);
        byte[] classes = _body.ToArray();
        // Texts are written last, since the class table adds names to them, yet they go first in
        // the result.
        _body.SetLength(0);
        WriteCount(_texts.Count);
        foreach (string text in _texts)
        {
            byte[] bytes = Encoding.UTF8.GetBytes(text);
            WriteCount(bytes.Length);
            _body.Write(bytes);
        }
        return [.. _body.ToArray(), .. classes, .. body];
    }

    void WriteText(string text)
    {
        if (!_textNumbers.TryGetValue(text, out int number))
        {
            _texts.Add(text);
            // Counted after adding, so numbers start at 1 and 0 never means a text.
            _textNumbers[text] = number = _texts.Count;
        }
        WriteCount(number);
    }

    /// <summary>
    /// Seven bits a byte, lowest first, with the high bit set while more follow: 300 becomes AC 02.
    /// The value must not be negative.
    /// </summary>
    void WriteCount(int value)
    {
        for (; value >= 0x80; value >>= 7) _body.WriteByte((byte)(value | 0x80));
        _body.WriteByte((byte)value);
    }

    void WritePlain<T>(T value) where T : unmanaged => _body.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    // Without versions: content doesn't care which build of the runtime reads it.
    static string NameOf(Type type) => Version().Replace(type.AssemblyQualifiedName!, "");

    /// <summary>
    /// Stopping at a comma or bracket lets it also clean the type arguments inside a generic name.
    /// </summary>
    [GeneratedRegex(@", Version=[^,\]]*, Culture=[^,\]]*, PublicKeyToken=[^,\]]*")]
    private static partial Regex Version();
}
