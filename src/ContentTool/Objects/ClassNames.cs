using System.Reflection;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using Kazro.Client.Framework;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>The classes that content may name: components, records and data assets of the engine and the game.</summary>
static class ClassNames
{
    static readonly Dictionary<string, Type> Kinds = [];
    static readonly Dictionary<string, List<Type>> Classes = [];

    /// <summary>Changes with every change of the tool and the engine, whose code makes what is built.</summary>
    public static readonly string ToolBuild = typeof(ClassNames).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single().Value + typeof(Component).Assembly.ManifestModule.ModuleVersionId;

    /// <summary>Also changes when the game's classes look different to content; what they do doesn't matter.</summary>
    public static readonly string Build = ToolBuild + Look(typeof(AssetsManager).Assembly.GetTypes());

    static ClassNames() => Add(typeof(Component).Assembly, typeof(AssetsManager).Assembly);

    /// <summary>Takes in the classes of more assemblies.</summary>
    public static void Add(params Assembly[] assemblies)
    {
        foreach (Type type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition
                || !typeof(Component).IsAssignableFrom(type) && !AuthoredFields.IsRecord(type))
            {
                continue;
            }
            if (type.GetCustomAttribute<NodeKindAttribute>() is { } kind) Kinds[kind.Element] = type;
            if (!Classes.TryGetValue(type.Name, out List<Type>? same)) Classes[type.Name] = same = [];
            same.Add(type);
        }
    }

    /// <summary>The widget that makes a node of its own for this element, or none.</summary>
    public static Type? Kind(string element) => Kinds.GetValueOrDefault(element);

    /// <summary>The class of that name below <paramref name="wanted"/>.</summary>
    public static Type Find(string name, Type wanted, Element at)
    {
        List<Type> found = Classes.GetValueOrDefault(name)?.FindAll(wanted.IsAssignableFrom) ?? [];
        return found.Count switch
        {
            1 => found[0],
            0 => throw at.Fault($"there is no {(wanted == typeof(Component) ? "component" : wanted.Name)} {name}"),
            _ => throw at.Fault($"{name} is the name of several classes: {string.Join(", ", found)}"),
        };
    }

    public static bool IsComponent(string name) => Is(name, typeof(Component));
    public static bool IsData(string name) => Is(name, typeof(DataAsset));

    static bool Is(string name, Type wanted) =>
        Classes.TryGetValue(name, out List<Type>? same) && same.Exists(wanted.IsAssignableFrom);

    /// <summary>Changes when these classes look different to content.</summary>
    public static string Look(IEnumerable<Type> types)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static
            | BindingFlags.DeclaredOnly;
        var look = new StringBuilder();
        foreach (Type type in types.Where(static type => !type.IsDefined(typeof(CompilerGeneratedAttribute))))
        {
            look.Append(type).Append(type.BaseType).AppendJoin(' ', type.GetCustomAttributesData()).AppendLine();
            foreach (MemberInfo member in type.GetMembers(Own))
            {
                // The compiler's own are numbered anew with any change; only the fields behind properties say something.
                if (member.Name.Contains('<') && member is not FieldInfo) continue;
                look.Append(member).AppendJoin(' ', member.GetCustomAttributesData());
                if (type.IsEnum && member is FieldInfo { IsLiteral: true } value) look.Append(value.GetRawConstantValue());
                if (member is MethodInfo method)
                    foreach (ParameterInfo parameter in method.GetParameters())
                        look.Append(parameter.Name).AppendJoin(' ', parameter.GetCustomAttributesData());
                look.AppendLine();
            }
        }
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(look.ToString())));
    }
}
