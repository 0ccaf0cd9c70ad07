/*
 * Compiles expanded elements into NodeModel and ObjectModel trees for layouts, templates, scenes
 * and data assets. Each static entry point builds its own compiler, so no state passes from one
 * tree to the next. The first pass makes nodes, components and records, and queues attributes,
 * items and links in shared lists. Complete then works through those lists once, when every node
 * that a text may name exists. What a node uses itself is taken off its element in the first pass,
 * so whatever attributes remain are meant for fields.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Turns elements into objects. An element is a node, a kind of node with its widget, a component of the node around it,
/// or a record for a field. All objects are made first; then attributes are read, since they may name any of them.
/// </summary>
sealed class TreeCompiler
{
    /// <summary>An attribute goes to the first of the targets that has such a field.</summary>
    readonly record struct Filling(IReadOnlyList<ObjectModel> Targets, Element Source);
    /// <summary>
    /// Object is the component that the reference prefers, or null for a plain node.
    /// </summary>
    readonly record struct Link(string Field, NodeModel Node, ObjectModel? Object, Element Source);

    readonly Templates _templates;
    readonly Notes _notes;
    readonly List<Filling> _fillings = [];
    readonly List<Link> _links = [];
    readonly List<(Place Place, string Text, ObjectModel Owner, Element Source)> _items = [];
    readonly List<NodeModel> _roots = [];
    readonly FieldReader _reader;

    TreeCompiler(Templates templates, Notes notes)
    {
        _templates = templates;
        _notes = notes;
        // The list of roots is still empty here; the reader is used only in Complete, after the
        // nodes have been added.
        _reader = new FieldReader(_roots, templates.Palette, notes);
    }

    /// <summary>A screen or row: its root carries the class that the layout belongs to.</summary>
    public static NodeModel Layout(Element source, string name, Templates templates, Notes notes)
    {
        var compiler = new TreeCompiler(templates, notes);
        Element root = compiler.Single(source);
        // MiddleUI is only the starting layer: a layer attribute on the root replaces it, and
        // child nodes inherit the outcome.
        var node = new NodeModel(root.Take("name") ?? name, null, root) { Layer = Layers.Find("MiddleUI") };
        compiler._roots.Add(node);
        // The class must be on the node before FillNode, which lists the components that receive
        // the root's attributes.
        if (root.Take("class") is { } type) compiler.Add(node, ClassNames.Find(type, typeof(Component), root), root);
        compiler.FillNode(node, root);
        compiler.Complete();
        // Only after Complete do the components hold their fields; checked earlier, every required
        // reference would look missing.
        compiler.CheckComplete(node);
        return node;
    }

    /// <summary>Any other template: an effect, a bubble, a thing of the world.</summary>
    public static NodeModel Template(Element source, string name, Templates templates, Notes notes)
    {
        var compiler = new TreeCompiler(templates, notes);
        Element root = compiler.Single(source);
        // A name written on the root wins over the one passed in.
        root.Attributes.TryAdd("name", name);
        NodeModel node = compiler.AddNode(root, null);
        compiler.Complete();
        EffectParts.List(node);
        return node;
    }

    /// <summary>
    /// The outer element only holds the scene: its children become the roots, and it makes no node
    /// itself.
    /// </summary>
    public static List<NodeModel> Scene(Element source, Templates templates, Notes notes)
    {
        var compiler = new TreeCompiler(templates, notes);
        foreach (Element child in compiler.Single(source).Children) compiler.AddNode(child, null);
        compiler.Complete();
        return compiler._roots;
    }

    public static ObjectModel Data(Element source, Templates templates, Notes notes)
    {
        var compiler = new TreeCompiler(templates, notes);
        Element root = compiler.Single(source);
        var data = new ObjectModel(ClassNames.Find(root.Name, typeof(DataAsset), root), null, root);
        // The asset has no node, so the root's attributes are queued here instead of in FillNode.
        compiler._fillings.Add(new Filling([data], root));
        foreach (Element child in root.Children) compiler.AddRecord(data, child);
        compiler.Complete();
        return data;
    }

    /// <summary>
    /// The outermost element must expand to exactly one; Single throws if a condition removes it or
    /// a repeat multiplies it.
    /// </summary>
    Element Single(Element source) => _templates.Expand(source).Single();

    /// <summary>
    /// Without a name, the node is called after the last part of its field, else after its element:
    /// field="panel.buttons[]" gives "buttons".
    /// </summary>
    NodeModel AddNode(Element source, NodeModel? parent)
    {
        string? field = source.Take("field") is { Length: > 0 } named ? named : null;  // a template may leave it empty
        // A node that goes into a field needs no name besides.
        string name = source.Take("name") ?? field?[(field.LastIndexOf('.') + 1)..].TrimEnd('[', ']') ?? source.Name;
        var node = new NodeModel(name, parent, source) { Layer = parent?.Layer ?? 0 };
        if (parent is null) _roots.Add(node);
        else parent.Children.Add(node);
        if (ClassNames.Kind(source.Name) is { } kind) Add(node, kind, source);
        else if (source.Name != "Node") throw source.Fault($"<{source.Name}> is neither a kind of node nor a component");
        else if (source["size"] is not null) Add(node, typeof(Widget), source);
        // Read before FillNode adds the "with" components, so the last component here is the one
        // for the element's kind or size.
        if (field is not null) _links.Add(new Link(field, node, node.Components.LastOrDefault(), source));
        FillNode(node, source);
        return node;
    }

    void FillNode(NodeModel node, Element source)
    {
        node.Active = source.Take("active") switch
        {
            null or "true" => true,
            "false" => false,
            var other => throw source.Fault($"active=\"{other}\" is neither true nor false")
        };
        node.Tag = source.Take("tag") ?? "";
        if (source.Take("layer") is { } layer)
        {
            // A name that isn't known gives a negative number, so the range check below catches it
            // along with numbers outside 0 to 31.
            node.Layer = int.TryParse(layer, out int number) ? number : Layers.Find(layer);
            if (node.Layer is < 0 or > 31) throw source.Fault($"there is no layer {layer}");
        }
        node.Position = TakeVector(source, "pos") ?? Vector3.Zero;
        node.Rotation = TakeVector(source, "rot") is { } angles ? Rotations.FromEuler(angles) : Quaternion.Identity;
        node.Scale = TakeVector(source, "scale") ?? Vector3.One;
        foreach (string name in source.Take("with")?.Split(',') ?? [])
            Add(node, ClassNames.Find(name, typeof(Component), source), source);
        Boxes.Place(node, source);
        // What was written comes before what that needs.
        if (node.Components.Count > 0)
            _fillings.Add(new Filling([.. node.Components.OrderBy(static component => component.IsImplied)], source));
        else if (source.Attributes.Count > 0) throw source.Fault($"a plain node has no {source.Attributes.Keys.First()}");
        // The list above is already fixed, so components added by these children don't get the
        // node's attributes, unless they were there as implied ones.
        foreach (Element child in source.Children)
        {
            // A slot is left over when the user of a template gave no children; it makes nothing.
            if (child.Name == "Slot") continue;
            // The owner is the last component at this moment, so order counts: a Record behind a
            // component element goes into that component.
            if (child.Name is "Record" or "Item")
                AddRecord(node.Components.LastOrDefault() ?? throw child.Fault("a plain node has no fields"), child);
            else if (child.Name == "Node" || ClassNames.Kind(child.Name) is not null || !ClassNames.IsComponent(child.Name))
                AddNode(child, node);
            else AddComponent(child, node);
        }
    }

    void AddComponent(Element source, NodeModel node)
    {
        ObjectModel component = Add(node, ClassNames.Find(source.Name, typeof(Component), source), source);
        // Anything but "false" leaves the component on, also a missing attribute.
        component.IsOn = source.Take("on") != "false";
        if (source.Take("field") is { } field) _links.Add(new Link(field, node, component, source));
        _fillings.Add(new Filling([component], source));
        foreach (Element child in source.Children) AddRecord(component, child);
    }

    /// <summary>What a class needs comes before it, as it would at run time; written later, it is the same one.</summary>
    ObjectModel Add(NodeModel node, Type type, Element source)
    {
        // The implied component keeps its place in the list, ahead of the class that needed it;
        // only the mark changes.
        if (node.Components.Find(component => component.Type == type && component.IsImplied) is { } implied)
        {
            implied.IsImplied = false;
            return implied;
        }
        // Runs before the type itself is added, and recursively, so needs of needs come first. A
        // component of a derived type also satisfies a need. The type asked for ends up last,
        // which AddNode relies on for its link.
        foreach (Type needed in type.GetCustomAttribute<NeedsAttribute>()?.Types ?? [])
            if (!node.Components.Exists(component => needed.IsAssignableFrom(component.Type)))
                Add(node, needed, source).IsImplied = true;
        if (type.GetCustomAttribute<GivesAttribute>() is { } gives) _notes.Give(gives.Kind, node.Name);
        var added = new ObjectModel(type, node, source);
        node.Components.Add(added);
        return added;
    }

    /// <summary>An element inside a component, record or data asset goes into one of its fields.</summary>
    void AddRecord(ObjectModel owner, Element source)
    {
        string path = source.Take("field")
            ?? throw source.Fault($"<{source.Name}> needs a field of {owner.Type.Name} to go into");
        // The place is found at once, so a path through another record needs that record to be
        // written earlier.
        Place place = Place.Find(owner, path, source);
        if (source.Name == "Item")
        {
            string text = source.Take("value") ?? throw source.Fault("an <Item> needs a value");
            // Nodes that it names may come later.
            _items.Add((place, text, owner, source));
            return;
        }
        // <Record> takes the type of the field itself; any other element name is looked up as a
        // class that fits the field.
        Type type = source.Name == "Record" ? place.Type : ClassNames.Find(source.Name, place.Type, source);
        if (!AuthoredFields.IsRecord(type)) throw source.Fault($"{path} holds {type.Name}: write it as an <Item>");
        var record = new ObjectModel(type, owner.Node, source);
        // The record goes in while still empty. Its attributes wait for Complete, and its children
        // look for their fields in it, not in the outer owner.
        place.Write(new Value.Record(record), source);
        _fillings.Add(new Filling([record], source));
        foreach (Element child in source.Children) AddRecord(record, child);
    }

    /// <summary>
    /// Call once, after the whole tree is made. Attributes are written first, then items, then
    /// links.
    /// </summary>
    void Complete()
    {
        foreach ((IReadOnlyList<ObjectModel> targets, Element source) in _fillings)
            foreach ((string attribute, string text) in source.Attributes)
                _notes.Try(() => _reader.Fill(targets, attribute, text, source));
        foreach ((Place place, string text, ObjectModel owner, Element source) in _items)
            _notes.Try(() => place.Write(_reader.Read(text, place.Type, place.Field, owner, source), source));
        foreach (Link link in _links) _notes.Try(() => Write(link));
    }

    static void Write(Link link)
    {
        // Only the first step picks the owner: "rows[2].icon" looks for a class with "rows", and
        // Place.Find then follows the whole path from there.
        string first = link.Field.Split('.', '[')[0];
        // A node looks above itself; a component also sees its neighbours.
        NodeModel? from = link.Source == link.Node.Source ? link.Node.Parent : link.Node;
        // The linked component itself is left out, so it can't become the owner of its own
        // reference.
        ObjectModel owner = Scope.FindAbove(from, link.Object, component => component.Find(first) is not null)
            ?? throw link.Source.Fault($"no class above has a field {first}");
        Place place = Place.Find(owner, link.Field, link.Source);
        place.Write(Scope.Reference(link.Node, place.Type, link.Object, link.Source), link.Source);
    }

    /// <summary>Screens count on every reference that they don't mark as optional.</summary>
    void CheckComplete(NodeModel node)
    {
        foreach (ObjectModel component in node.Components)
        {
            // Components from the engine's own assembly are not checked.
            if (component.Type.Assembly == typeof(Component).Assembly) continue;
            foreach (FieldInfo field in AuthoredFields.Of(component.Type))
            {
                // For a list, the element type decides, so a list of references must be given too.
                Type type = AuthoredFields.ElementType(field.FieldType) ?? field.FieldType;
                if (component.Fields.ContainsKey(field) || !typeof(EngineObject).IsAssignableFrom(type)
                    || AuthoredFields.Mark<OptionalAttribute>(field) is not null)
                {
                    continue;
                }
                // Noted rather than thrown, so that one run reports all missing references.
                _notes.Faults.Add(
                    component.Source.Fault($"nothing is given for {component.Type.Name}.{AuthoredFields.NameOf(field)}").Message);
            }
        }
        foreach (NodeModel child in node.Children) CheckComplete(child);
    }

    /// <summary>
    /// Null means that the attribute is missing, which lets the caller choose the default;
    /// unreadable text is a fault.
    /// </summary>
    static Vector3? TakeVector(Element source, string attribute)
    {
        if (source.Take(attribute) is not { } text) return null;
        // scale="2" means 2 on all axes. NumberStyles.Float allows no thousands separators; with
        // them, "2,3,1" would pass as the number 231.
        if (attribute == "scale" && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float all))
            return new Vector3(all);
        return ValueReader.ReadVector(text)
            ?? throw source.Fault($"{attribute}=\"{text}\" is no place: write \"x,y\" or \"x,y,z\"");
    }
}
