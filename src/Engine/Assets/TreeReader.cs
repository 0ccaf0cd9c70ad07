using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace Kazro.Engine;

/// <summary>
/// Makes objects from the binary form that the content tool writes: templates, scenes and data assets.
/// <code>
/// texts    count, then each as length and UTF-8
/// classes  count, then each: name with assembly, field count, then name and type of each field
/// nodes    count, then each, parents first: parent (0 none, else number from 1), name, flags, layer, what the flags
///          announce, component count, then each: class, 1 for on
/// values   for each component in the same order: how many fields, then each: field number and value
/// </code>
/// Counts, numbers and references to texts are written 7 bits a byte, lowest first. A data asset is a single record
/// behind the classes.
/// </summary>
sealed class TreeReader
{
    [Flags]
    enum NodeFlags : byte { Active = 1, Tag = 2, Position = 4, Rotation = 8, Scale = 16, Components = 32 }

    readonly record struct FieldPlace(ValueForm Form, int Offset);
    readonly record struct ClassPlan(AuthoredClass Class, FieldPlace[] Fields);

    readonly byte[] _data;
    readonly string[] _texts;
    readonly ClassPlan[] _classes;
    readonly SceneObject[] _nodes = [];
    readonly List<(Component Component, int Class)> _components = [];
    int _at, _made, _filled;

    public TreeReader(byte[] data)
    {
        _data = data;
        _texts = new string[ReadCount()];
        for (int i = 0; i < _texts.Length; i++) _texts[i] = Encoding.UTF8.GetString(ReadBytes(ReadCount()));
        _classes = new ClassPlan[ReadCount()];
        for (int i = 0; i < _classes.Length; i++) _classes[i] = ReadClass();
        _nodes = new SceneObject[ReadCount()];
    }

    public List<SceneObject> Roots { get; } = [];
    public float Progress =>
        _made < _nodes.Length ? 0.6f * _made / _nodes.Length : 0.6f + 0.4f * _filled / Math.Max(1, _components.Count);

    /// <summary>Goes on making objects until all are complete (true) or that many milliseconds are over.</summary>
    public bool Continue(double milliseconds = double.PositiveInfinity)
    {
        long began = Stopwatch.GetTimestamp();
        while (_made < _nodes.Length)
        {
            ReadNode();
            if (_made % 16 == 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds > milliseconds) return false;
        }
        while (_filled < _components.Count)
        {
            (Component component, int type) = _components[_filled++];
            ReadFields(component, type);
            if (_filled % 16 == 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds > milliseconds) return false;
        }
        return true;
    }

    public SceneObject ReadTemplate()
    {
        Continue();
        return Roots.Count == 1 ? Roots[0] : throw new InvalidDataException($"a template has one root, this has {Roots.Count}");
    }

    /// <summary>The single record of a data asset.</summary>
    public object? ReadRecord(Type type)
    {
        int number = ReadCount();
        if (number == 0) return null;
        AuthoredClass made = _classes[number - 1].Class;
        if (!type.IsAssignableFrom(made.Class))
            throw new InvalidDataException($"{made.Class.Name} stands where {type.Name} belongs");
        object record = made.New();
        ReadFields(record, number - 1);
        return record;
    }

    public T ReadPlain<T>() where T : unmanaged
    {
        int at = _at;
        _at += Unsafe.SizeOf<T>();
        if (_at > _data.Length) throw new EndOfStreamException("the content ends too early");
        return Unsafe.ReadUnaligned<T>(ref _data[at]);
    }

    public ReadOnlySpan<byte> ReadBytes(int count)
    {
        ReadOnlySpan<byte> bytes = _data.AsSpan(_at, count);
        _at += count;
        return bytes;
    }

    public int ReadCount()
    {
        int value = _data[_at++];
        if (value < 0x80) return value;
        value &= 0x7F;
        for (int shift = 7; ; shift += 7)
        {
            int part = _data[_at++];
            value |= (part & 0x7F) << shift;
            if (part < 0x80) return value >= 0 ? value : throw new InvalidDataException("a negative count");
        }
    }

    public string? ReadText()
    {
        int number = ReadCount();
        return number == 0 ? null : _texts[number - 1];
    }

    public EngineObject? ReadAsset(Type type) => ReadText() is { } path ? Assets.Load(path, type) : null;

    /// <summary>0 none, 1 a template asset by its path, else a node or one of its components.</summary>
    public EngineObject? ReadObject(Type type)
    {
        int number = ReadCount();
        if (number == 0) return null;
        if (number == 1) return ReadTemplateReference(type);
        EngineObject found = number - 2 < _nodes.Length ? _nodes[number - 2] : _components[number - 2 - _nodes.Length].Component;
        if (type == typeof(Transform)) found = ((SceneObject)found).Transform;
        return type.IsInstanceOfType(found)
            ? found
            : throw new InvalidDataException($"{found.GetType().Name} stands where {type.Name} belongs");
    }

    EngineObject? ReadTemplateReference(Type type)
    {
        var template = (SceneObject?)ReadAsset(typeof(SceneObject));
        if (template == null || type == typeof(SceneObject)) return template;
        return type == typeof(Transform) ? template!.Transform : template!.GetComponent(type);
    }

    ClassPlan ReadClass()
    {
        string name = ReadText()!;
        Type type = Type.GetType(name) ?? throw new InvalidDataException($"the program has no class {name}");
        // Content comes over the network: it makes components and records, nothing else.
        if (!typeof(Component).IsAssignableFrom(type) && !AuthoredFields.IsRecord(type))
            throw new InvalidDataException($"{name} is no authored class");
        AuthoredClass own = AuthoredClass.Of(type);
        var fields = new FieldPlace[ReadCount()];
        for (int i = 0; i < fields.Length; i++)
        {
            string field = ReadText()!, fieldType = ReadText()!;
            if (own.Find(field) is not { } found || found.Field.FieldType.ToString() != fieldType)
                throw new InvalidDataException($"made for another version of {type.Name}: it has no {field} of type {fieldType}");
            fields[i] = new FieldPlace(found.Form, found.Offset);
        }
        return new ClassPlan(own, fields);
    }

    void ReadNode()
    {
        int parent = ReadCount();
        SceneObject node = SceneObject.Detached(ReadText() ?? "");
        if (parent == 0) Roots.Add(node);
        else node.Transform.Attach(_nodes[parent - 1].Transform);
        var flags = (NodeFlags)ReadPlain<byte>();
        node.Layer = ReadPlain<byte>();
        node.Active = (flags & NodeFlags.Active) != 0;
        if ((flags & NodeFlags.Tag) != 0) node.Tag = ReadText()!;
        if ((flags & NodeFlags.Position) != 0) node.Transform.LocalPosition = ReadPlain<Vector3>();
        if ((flags & NodeFlags.Rotation) != 0) node.Transform.LocalRotation = ReadPlain<Quaternion>();
        if ((flags & NodeFlags.Scale) != 0) node.Transform.LocalScale = ReadPlain<Vector3>();
        if ((flags & NodeFlags.Components) != 0)
            for (int left = ReadCount(); left > 0; left--)
            {
                int type = ReadCount();
                if (_classes[type].Class.New() is not Component component)
                    throw new InvalidDataException($"{_classes[type].Class.Class.Name} is no component");
                node.Add(component);
                component.IsOn = ReadPlain<byte>() != 0;
                _components.Add((component, type));
            }
        _nodes[_made++] = node;
    }

    void ReadFields(object target, int type)
    {
        FieldPlace[] fields = _classes[type].Fields;
        for (int left = ReadCount(); left > 0; left--)
        {
            FieldPlace field = fields[ReadCount()];
            field.Form.Read(this, ref AuthoredClass.At(target, field.Offset));
        }
    }
}
