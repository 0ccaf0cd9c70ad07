/*
 * Binds a written tree to one agent class. Build walks down the TreeSource and returns the
 * matching nodes; calls, Set and Check become expression trees over a TreeAgent, which Compile
 * wraps into the delegate of a CallNode. Names are looked up by reflection and literal values
 * parsed while building, so a misspelt name is reported with its line before the first tick. Nodes
 * that remember something get their index from Places, and TreeRun sizes its arrays by PlaceCount,
 * so that count is complete only after the outermost Build has returned.
 */
using System.Globalization;
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Kazro.Engine;

/// <summary>
/// Makes nodes from their written form. Beside the composites below, an element is a public method of the agent with its
/// arguments by parameter name ("$name" passes one of the agent's numbers); "equals", "not", "below", "above", "atLeast" and
/// "atMost" compare what a method gives.
/// </summary>
sealed class TreeBuilder(Type agent)
{
    /// <summary>
    /// A tree reaches public members only; FlattenHierarchy adds the public static ones of base
    /// classes.
    /// </summary>
    const BindingFlags Members =
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    static readonly Dictionary<string, ExpressionType> Comparisons = new()
    {
        ["equals"] = ExpressionType.Equal,
        ["not"] = ExpressionType.NotEqual,
        ["below"] = ExpressionType.LessThan,
        ["above"] = ExpressionType.GreaterThan,
        ["atLeast"] = ExpressionType.GreaterThanOrEqual,
        ["atMost"] = ExpressionType.LessThanOrEqual,
    };

    /// <summary>
    /// The bodies and the lambda around them must share this very instance, since expression trees
    /// match parameters by reference and not by name or type.
    /// </summary>
    readonly ParameterExpression _agent = Expression.Parameter(typeof(TreeAgent));

    public int PlaceCount { get; private set; }

    /// <summary>
    /// Children are built before their parent takes its place, as arguments are evaluated from left
    /// to right. A sequence of two waits gives the waits 0 and 1, the sequence 2, and PlaceCount
    /// ends at 3.
    /// </summary>
    public TreeNode Build(TreeSource at)
    {
        switch (at.Name)
        {
            case "Tree" or "Sequence": return new SequenceNode(All(at), Places(1));
            case "Select": return new SelectNode(All(at), Places(1));
            // One place for each child, because TogetherNode keeps every child's final status
            // until the whole node ends.
            case "Together": return new TogetherNode(All(at), at["ends"] == "first", Places(at.Children.Count));
            case "Random":
                // The weight is written on the child and counts as 1 when left out. With weights 1
                // and 3 the sum is 4, so a random number below 0.25 picks the first child and any
                // other the second.
                return new RandomNode(All(at),
                    at.Children.ConvertAll(static c => c["weight"] is { } w ? float.Parse(w, CultureInfo.InvariantCulture) : 1)
                        .ToArray(), Places(1));
            case "If":
                if (at.Children.Count is not (2 or 3))
                    throw Fault(at, "<If> takes a question, what follows on yes, and perhaps what follows on no");
                return new IfNode(Build(at.Children[0]), Build(at.Children[1]),
                    at.Children.Count == 3 ? Build(at.Children[2]) : null, Places(1));
            case "Loop":
                // Without "until" the loop gets Invalid, so neither success nor failure of the
                // child ends it.
                TreeStatus until = at["until"] switch
                {
                    null => TreeStatus.Invalid,
                    "success" => TreeStatus.Success,
                    "failure" => TreeStatus.Failure,
                    var other => throw Fault(at, $"a loop runs until success or failure, not until {other}")
                };
                // A negative count sets no limit. LoopNode counts after the child has ended, so 0
                // runs it once, just as 1 does; a fraction is cut off, 2.9 to 2.
                return new LoopNode(One(at), (int)Number(at, "times", -1), until, Places(1));
            case "Not": return new AnswerNode(One(at), TreeStatus.Failure, TreeStatus.Success);
            case "Succeed": return new AnswerNode(One(at), TreeStatus.Success, TreeStatus.Success);
            case "Fail": return new AnswerNode(One(at), TreeStatus.Failure, TreeStatus.Failure);
            case "Wait": return new WaitNode(Number(at, "seconds", 0), Places(1));
            case "Set": return new CallNode(Set(at));
            case "Check": return new CallNode(Check(at));
            default: return new CallNode(Call(at));
        }
    }

    static InvalidDataException Fault(TreeSource at, string reason) => new($"line {at.Line}: {reason}");

    /// <summary>
    /// Reserves a run of neighbouring indexes and returns the first: with PlaceCount at 3,
    /// Places(2) returns 3 and leaves 5. No two nodes may share an index, or they would overwrite
    /// each other's state in the run.
    /// </summary>
    int Places(int count)
    {
        PlaceCount += count;
        return PlaceCount - count;
    }

    TreeNode[] All(TreeSource at) => at.Children.ConvertAll(Build).ToArray();

    /// <summary>Several children count as a sequence.</summary>
    TreeNode One(TreeSource at) => at.Children.Count switch
    {
        0 => throw Fault(at, $"<{at.Name}> has nothing in it"),
        1 => Build(at.Children[0]),
        _ => new SequenceNode(All(at), Places(1)),
    };

    /// <summary>
    /// The fallback serves only a setting that is absent; one that is there but unreadable is a
    /// fault.
    /// </summary>
    static float Number(TreeSource at, string setting, float without)
    {
        if (at[setting] is not { } text) return without;
        return float.TryParse(text, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw Fault(at, $"{setting}=\"{text}\" is no number");
    }

    /// <summary>
    /// The delegates take a TreeAgent, but the members belong to the agent's own class, hence the
    /// cast before each instance access.
    /// </summary>
    Expression Self => Expression.Convert(_agent, agent);

    /// <summary>
    /// Compiling takes a millisecond a node, and most of a story's nodes run once, many never. So a node is interpreted, and one
    /// that is called often gets compiled beside the game. Both forms do the same.
    /// </summary>
    Func<TreeAgent, TreeStatus> Compile(Expression body)
    {
        const int Often = 4;
        var lambda = Expression.Lambda<Func<TreeAgent, TreeStatus>>(body, _agent);
        Func<TreeAgent, TreeStatus>? interpreted = null, compiled = null;
        // Counted over all agents that share the tree, not for each of them.
        int calls = 0;
        return target =>
        {
            if (compiled is not null) return compiled(target);
            // Calls 1 to 3 are interpreted. The 4th starts the compiling and is itself still
            // interpreted, as are later ones until the result is there. Testing for equality
            // starts the compiling once and not on each further call.
            if (++calls == Often) Task.Run(() => compiled = lambda.Compile());
            return (interpreted ??= lambda.Compile(preferInterpretation: true))(target);
        };
    }

    Func<TreeAgent, TreeStatus> Call(TreeSource at)
    {
        var methods = agent.GetMethods(Members).Where(m => m.Name == at.Name).ToList();
        if (methods.Count == 0) throw Fault(at, $"{agent.Name} has no method {at.Name}");
        // Comparisons are meant for Answer and the weight for a surrounding Random, so neither
        // counts as an argument when an overload is chosen.
        var given = at.Settings.Where(static s => !Comparisons.ContainsKey(s.Key) && s.Key != "weight").ToList();
        MethodInfo? method = methods.Find(m => Fits(m, given));
        if (method is null)
        {
            throw Fault(at,
                $"{at.Name} takes "
                + $"({string.Join(", ", methods[0].GetParameters().Select(static p => $"{p.ParameterType.Name} {p.Name}"))}),"
                    + $" not ({string.Join(", ", given.Select(static g => g.Key))})");
        }
        // Arguments follow the order of the parameters, not of the settings. Literals become
        // constants here, while a "$name" is read again at each call.
        IEnumerable<Expression> arguments = method.GetParameters()
            .Select(p => at[p.Name!] is { } text
                ? Value(text, p.ParameterType, at)
                : Expression.Constant(p.DefaultValue, p.ParameterType));
        return Compile(Answer(Expression.Call(method.IsStatic ? null : Self, method, arguments), at));
    }

    /// <summary>
    /// Every given name must be a parameter, and every parameter without a default must be given. A
    /// method (int a, int b = 5) fits "a" or "a" and "b", but not "b" alone.
    /// </summary>
    static bool Fits(MethodInfo method, List<KeyValuePair<string, string>> given)
    {
        ParameterInfo[] parameters = method.GetParameters();
        return given.TrueForAll(g => parameters.Any(p => p.Name == g.Key))
            && parameters.All(p => p.HasDefaultValue || given.Exists(g => g.Key == p.Name));
    }

    /// <summary>Turns what was called into the node's answer, by the comparisons that the element asks for.</summary>
    Expression Answer(Expression value, TreeSource at)
    {
        Expression? compared = null;
        // All comparisons must hold: atLeast="2" below="5" accepts 2 to 4. The value's expression
        // stands in each test, so a method is called again for the second comparison, unless the
        // first has already failed.
        foreach ((string name, string text) in at.Settings)
        {
            if (!Comparisons.TryGetValue(name, out ExpressionType comparison)) continue;
            if (value.Type == typeof(void)) throw Fault(at, $"{at.Name} gives nothing that could be compared");
            Expression with = Value(text, value.Type, at);
            // Expression trees define no ordering for enums; checking here gives the fault a line.
            Expression test = value.Type.IsEnum && comparison is not (ExpressionType.Equal or ExpressionType.NotEqual)
                ? throw Fault(at, $"{value.Type.Name} can only be equal or not")
                : Expression.MakeBinary(comparison, value, with);
            compared = compared is null ? test : Expression.AndAlso(compared, test);
        }
        // A bool answers for itself only when nothing is compared; with equals="false" the
        // comparison decides instead.
        if (compared is null && value.Type == typeof(bool)) compared = value;
        if (compared is not null)
        {
            return Expression.Condition(compared, Expression.Constant(TreeStatus.Success),
                Expression.Constant(TreeStatus.Failure));
        }
        // A TreeStatus passes through unchanged, Running included. Any other result is dropped
        // after the call.
        return value.Type == typeof(TreeStatus) ? value : Expression.Block(value, Expression.Constant(TreeStatus.Success));
    }

    /// <summary><c>&lt;Set phase="2" count="$other"/&gt;</c>; a value that begins with "+" is added.</summary>
    Func<TreeAgent, TreeStatus> Set(TreeSource at)
    {
        var steps = new List<Expression>();
        foreach ((string name, string text) in at.Settings)
        {
            // The type comes from reading, so even a number that is only set must be readable.
            Type type = Read(name, at).Type;
            Expression value = text.StartsWith('+')
                ? Expression.Add(Read(name, at), Value(text[1..], type, at))
                : Value(text, type, at);
            // The steps run in written order within one tick, and later ones see earlier writes:
            // with phase at 1, phase="+1" count="$phase" leaves both at 2.
            steps.Add(Write(name, value, at));
        }
        steps.Add(Expression.Constant(TreeStatus.Success));
        return Compile(Expression.Block(steps));
    }

    /// <summary><c>&lt;Check number="phase" atLeast="2"/&gt;</c></summary>
    Func<TreeAgent, TreeStatus> Check(TreeSource at) =>
        Compile(Answer(Read(at["number"] ?? throw Fault(at, "<Check> needs the name of a number"), at), at));

    Expression Read(string name, TreeSource at)
    {
        // A "_get_" method goes before a property or field of the same name.
        if (agent.GetMethod("_get_" + name, Members) is { } getter) return Expression.Call(getter.IsStatic ? null : Self, getter);
        if (agent.GetProperty(name, Members) is { } property)
            return Expression.Property(property.GetMethod!.IsStatic ? null : Self, property);
        if (agent.GetField(name, Members) is { } field) return Expression.Field(field.IsStatic ? null : Self, field);
        throw Fault(at, $"{agent.Name} has no number {name}");
    }

    Expression Write(string name, Expression value, TreeSource at)
    {
        if (agent.GetMethod("_set_" + name, Members) is { } setter)
            return Expression.Call(setter.IsStatic ? null : Self, setter, value);
        Expression target = Read(name, at);
        // A number read through a "_get_" method is no member expression, so without a "_set_"
        // method it can't be set, even if a field has its name.
        return target is MemberExpression { Member: FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true } }
            ? Expression.Assign(target, value)
            : throw Fault(at, $"{name} can't be set");
    }

    Expression Value(string text, Type type, TreeSource at)
    {
        // The conversion lets a number of another type be passed, such as the int TreeNow to a
        // float parameter.
        if (text.StartsWith('$')) return Expression.Convert(Read(text[1..], at), type);
        return Expression.Constant(Parse(text, type) ?? throw Fault(at, $"\"{text}\" is no {type.Name}"), type);
    }

    /// <summary>Fields that are left out at the end are empty.</summary>
    static object? ParseStructure(string text, Type type)
    {
        string[] given = text.Split(';', StringSplitOptions.TrimEntries);
        // The fields are the parameters of the one public constructor; with several constructors
        // the order would be ambiguous, so the type is refused.
        if (type.GetConstructors() is not [var constructor] || given.Length > constructor.GetParameters().Length) return null;
        object?[] values =
            [.. constructor.GetParameters().Select((field, i) => Parse(given.ElementAtOrDefault(i) ?? "", field.ParameterType))];
        // A field left out becomes an empty string or list, but an int can't be read from nothing.
        // For (int, string) the text "3" is enough; for (string, int) the text "a" fails as a
        // whole.
        return values.Contains(null) ? null : constructor.Invoke(values);
    }

    /// <summary>Lists are parted by "|", vectors by ",", the fields of structures by ";".</summary>
    static object? Parse(string text, Type type)
    {
        CultureInfo culture = CultureInfo.InvariantCulture;
        // Null means that the text doesn't fit the type, at whatever depth; Value turns it into a
        // fault with the line.
        if (type == typeof(string)) return text;
        if (type.IsEnum) return Enum.TryParse(type, text, out object? value) ? value : null;
        if (type == typeof(bool)) return text switch { "true" => true, "false" => false, _ => null };
        if (type == typeof(int)) return int.TryParse(text, NumberStyles.AllowLeadingSign, culture, out int i) ? i : null;
        if (type == typeof(uint)) return uint.TryParse(text, NumberStyles.None, culture, out uint u) ? u : null;
        if (type == typeof(long)) return long.TryParse(text, NumberStyles.AllowLeadingSign, culture, out long l) ? l : null;
        if (type == typeof(float)) return float.TryParse(text, culture, out float f) ? f : null;
        if (type == typeof(double)) return double.TryParse(text, culture, out double d) ? d : null;
        if (type == typeof(Vector3)) return NumberList.Read(text, 3) is { } n ? new Vector3(n[0], n[1], n[2]) : null;
        if (type == typeof(Vector2)) return NumberList.Read(text, 2) is { } n ? new Vector2(n[0], n[1]) : null;
        if (AuthoredFields.ElementType(type) is not { } element) return type.IsValueType ? ParseStructure(text, type) : null;
        var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        // Empty text is an empty list, not a list with one empty item. Lists are split before
        // structures, so "1;2|3;4" gives two structures of two fields. One unreadable item fails
        // the whole list.
        foreach (string part in text.Length == 0 ? [] : text.Split('|'))
        {
            if (Parse(part, element) is not { } item) return null;
            list.Add(item);
        }
        if (!type.IsArray) return list;
        Array array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}
