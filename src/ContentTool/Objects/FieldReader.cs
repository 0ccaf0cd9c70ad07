/*
 * Finds the field that an attribute means and turns its text into a Value by the type of that
 * field. Fill picks the target, Read picks the form, and Read comes back to itself for the items
 * of a list and the first field of a record. Names that must exist elsewhere go to notes as wishes
 * to be compared later, while text that can't be read throws a fault at its element. Nodes and
 * methods are looked up at once, so the tree must already hold them.
 */
using System.Reflection;
using Kazro.Client.Combat;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Turns the text of an attribute into the value of the field that it means.</summary>
sealed class FieldReader(List<NodeModel> roots, Palette palette, Notes notes)
{
    /// <summary>Writes an attribute into the first of the targets that has such a field.</summary>
    public void Fill(IReadOnlyList<ObjectModel> targets, string attribute, string text, Element at)
    {
        // The order of the targets decides: a field of an earlier one hides its namesake in a
        // later one. A value that the field already has is replaced.
        foreach (ObjectModel target in targets)
        {
            if (target.Find(attribute) is { } field)
            {
                // A label whose text begins with "@" takes the text of that key, in every language.
                if (target.Type == typeof(Label) && attribute == "text" && text.StartsWith('@'))
                    Fill([target], "key", text[1..], at);
                else target.Fields[field] = Read(text, field.FieldType, field, target, at);
                return;
            }
        }
        throw at.Fault($"{string.Join(" and ", targets.Select(static target => target.Type.Name))} has no field {attribute}");
    }

    /// <summary>
    /// For an item of a list, type is that of the item while field is still the list, so the marks
    /// and the name of the field count for each item.
    /// </summary>
    public Value Read(string text, Type type, FieldInfo field, ObjectModel owner, Element at)
    {
        if (type == typeof(string)) return ReadText(text, field, at);
        if (typeof(AuthoredEventBase).IsAssignableFrom(type)) return ReadCalls(text, type, owner, at);
        if (typeof(EngineObject).IsAssignableFrom(type)) return ReadReference(text, type, owner, at);
        if (AuthoredFields.ElementType(type) is { } element)
        {
            // "3|5" gives two items. Empty text is handled apart because Split would make one
            // empty item of it.
            return new Value.Items(text.Length == 0
                ? []
                : [.. text.Split('|').Select(item => Read(item, element, field, owner, at))]);
        }
        if (AuthoredFields.IsRecord(type)) return ReadRecord(text, type, at);
        if (type == typeof(Color)) return new Value.Plain(ValueReader.Bytes(palette.ReadColor(text, at)));
        // The name of a size becomes the text of its number here, which ValueReader then reads
        // like any other.
        if (AuthoredFields.NameOf(field).Equals("fontSize", StringComparison.OrdinalIgnoreCase))
            text = palette.ReadSize(text, at);
        byte[] bytes = ValueReader.Read(text, type, field.Name)
            ?? throw at.Fault($"{AuthoredFields.NameOf(field)}=\"{text}\" is no {type.Name}");
        // "0" points at no row, so nothing is wanted for it.
        if (AuthoredFields.Mark<PointsAtAttribute>(field) is { } points && text != "0") notes.Want(points.Row.Name, text, at);
        return new Value.Plain(bytes);
    }

    Value ReadText(string text, FieldInfo field, Element at)
    {
        // The name is only noted, since the file that gives it may not have been read yet; empty
        // text names nothing.
        if (text.Length > 0 && AuthoredFields.Mark<NamesAttribute>(field) is { } names) notes.Want(names.Kind, text, at);
        return new Value.Text(text);
    }

    /// <summary>An asset by its path, a node by its name, or with a leading "/" a template by its path.</summary>
    Value ReadReference(string text, Type type, ObjectModel owner, Element at)
    {
        if (text.Length == 0) return Value.None;
        bool isAsset = typeof(Asset).IsAssignableFrom(type);
        // An asset may be written with or without the leading "/". For a scene object the "/"
        // decides: "/ui/box" is the template "ui/box", while "box" is a node.
        if (isAsset || text[0] == '/')
        {
            string path = text.TrimStart('/');
            // Use both lists the asset for loading and wants it to exist; a shader gets neither.
            if (type != typeof(Shader)) notes.Use(path, at);
            return new Value.Asset(path, !isAsset);
        }
        // Records made by ReadRecord have no node, so a plain text in them can't name one. Those
        // that Place makes take over the node of their owner.
        if (owner.Node is null) throw at.Fault($"\"{text}\" names a node, but there are none here");
        return Scope.Reference(Scope.FindNode(owner.Node, text, roots, at), type, null, at);
    }

    // A record written as a plain text means its first field, as for asset paths.
    Value ReadRecord(string text, Type type, Element at)
    {
        var record = new ObjectModel(type, null, at);
        // The order of the authored fields matters here: the text goes into whichever comes first.
        FieldInfo first = AuthoredFields.Of(type).FirstOrDefault() ?? throw at.Fault($"{type.Name} has no authored fields");
        if (type == typeof(Curve))
        {
            // A curve is read whole, because its points are separated by spaces and not by "|":
            // "0,0 0.5,1 1,0" becomes three keys in the first field.
            CurveKey[] keys = ValueReader.ReadCurve(text)
                ?? throw at.Fault($"\"{text}\" is no curve: write points like \"0,0 0.5,1 1,0\" by rising time");
            record.Fields[first] = new Value.Items([.. keys.Select(static key => new Value.Plain(ValueReader.Bytes(key)))]);
            return new Value.Record(record);
        }
        // The tags are merged into one value, whose text is then read into the first field like
        // any other.
        if (type == typeof(CharacterTag)) text = $"{ReadTags(text, at).Value}";
        // The asset must exist, but Want alone doesn't list it among those loaded together with
        // this content.
        if (type == typeof(AssetPath) && text.Length > 0) notes.Want("asset", text, at);
        record.Fields[first] = Read(text, first.FieldType, first, record, at);
        return new Value.Record(record);
    }

    static CharacterTag ReadTags(string text, Element at) =>
        CharacterTag.Zero.Add([.. text.Split([',', '|'], StringSplitOptions.RemoveEmptyEntries)
            .Select(name => Enum.TryParse(name, out TagEnum tag) ? tag : throw at.Fault($"there is no tag {name}"))]);

    /// <summary>"CB_enter", "CB_page(2)" or "node.Play(open)", several with "|" between them.</summary>
    Value ReadCalls(string text, Type type, ObjectModel owner, Element at)
    {
        var record = new ObjectModel(type, null, at);
        FieldInfo calls = AuthoredFields.Of(type)[0];
        // The type arguments of the event are the types of the values it passes on; a plain event
        // passes none.
        Type[] given = type.IsGenericType ? type.GetGenericArguments() : [];
        record.Fields[calls] = new Value.Items(
            [.. text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(call => ReadCall(call.Trim(), given, owner, at))]);
        return new Value.Record(record);
    }

    /// <summary>
    /// Takes "CB_page(2)" apart at the bracket, 7, into the name "CB_page" and the argument "2",
    /// finds the component that has the method, and then matches the arguments to its parameters.
    /// </summary>
    Value ReadCall(string text, Type[] given, ObjectModel owner, Element at)
    {
        int open = text.IndexOf('(');
        if (open >= 0 && !text.EndsWith(')')) throw at.Fault($"{text}: a bracket is missing");
        string name = open < 0 ? text : text[..open];
        // In "Play()" the bracket is at 4 and the length is 6, so there are no arguments; Split
        // would give one empty one.
        List<string> arguments = open < 0 || open == text.Length - 2
            ? []
            : [.. text[(open + 1)..^1].Split(',', StringSplitOptions.TrimEntries)];
        // The arguments are cut off by now, so a dot in "node.Play(0.5)" can't be mistaken for
        // this one. The last dot counts, which leaves earlier ones to the node's name.
        int dot = name.LastIndexOf('.');
        string method = name[(dot + 1)..];
        // Without a node the search goes upwards from the owner; with one, only the components of
        // that node are asked, and the first with such a method is taken.
        ObjectModel target = (dot < 0
            ? Scope.FindAbove(owner.Node, null, component => Scope.Method(component, method) is not null)
            : Scope.FindNode(owner.Node!, name[..dot], roots,
                at).Components.Find(component => Scope.Method(component, method) is not null)) ?? throw at.Fault(dot < 0
                ? $"no class from here up has a method {method}"
                : $"{name[..dot]} has no method {method}");

        var call = new ObjectModel(typeof(BoundCall), owner.Node, at);
        void Set(string field, Value value) => call.Fields[call.Find(field)!] = value;
        Set(nameof(BoundCall.Target), new Value.Component(target));
        Set(nameof(BoundCall.Method), new Value.Text(method));
        var texts = new List<Value>();
        int fromEvent = 0;
        // Parameters are served in order: written arguments first, then values of the event, then
        // defaults. If an event passes an int, "CB_page" takes that int, but "CB_page(2)" takes
        // the 2.
        foreach (ParameterInfo parameter in Scope.Method(target, method)!.GetParameters())
        {
            Type wanted = parameter.ParameterType;
            // A reference goes into Object and the rest into texts. ValueReader only tests whether
            // an argument fits its parameter; what is stored is the text itself.
            if (arguments.Count > 0)
            {
                string argument = arguments[0];
                arguments.RemoveAt(0);
                if (typeof(EngineObject).IsAssignableFrom(wanted))
                    Set(nameof(BoundCall.Object), ReadReference(argument, wanted, owner, at));
                else if (wanted == typeof(string) || ValueReader.Read(argument, wanted, "") is not null)
                    texts.Add(new Value.Text(argument));
                else throw at.Fault($"{text}: {argument} is no {wanted.Name}");
            }
            else if (fromEvent < given.Length && wanted.IsAssignableFrom(given[fromEvent])) fromEvent++;
            else if (!parameter.HasDefaultValue) throw at.Fault($"{text}: nothing is given for {wanted.Name} {parameter.Name}");
        }
        // What is left after the last parameter has no place to go.
        if (arguments.Count > 0) throw at.Fault($"{text}: {target.Type.Name}.{method} takes fewer arguments");
        if (texts.Count > 0) Set(nameof(BoundCall.Arguments), new Value.Items(texts));
        return new Value.Record(call);
    }
}
