using System.Collections;
using System.Reflection;
using Kazro.Client.Net;

namespace Kazro.Client.Tests;

/// <summary>A request class as a peer sees it, read off the class itself.</summary>
/// <param name="Path">Module and action ("/guild/donate"), a query with its placeholders included.</param>
/// <param name="Arguments">Names of the path arguments.</param>
/// <param name="Form">Form fields in the order posted.</param>
/// <param name="Reply">Reply fields beside the envelope.</param>
public sealed record RequestEntry(Type Type, string Path, string[] Arguments, string[] Form, Dictionary<string, Type> Reply)
{
    readonly MethodInfo _getUrl =
        Type.GetMethod("GetUrl", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)!;

    /// <summary>The request's address with sample arguments.</summary>
    public string SampleUrl() => (string)_getUrl.Invoke(null, Samples(_getUrl))!;

    /// <summary>A request object with sample form arguments, ready to be sent.</summary>
    public Proto_Base Sample()
    {
        var request = (Proto_Base)Activator.CreateInstance(Type)!;
        if (FormBuilder(Type) is { } builder) request.Param_FormFuncArgs = Samples(builder)!;
        request.Param_Url = request.Param_FullUrl = SampleUrl();
        return request;
    }

    public override string ToString() => Type.Name;

    internal static MethodInfo? FormBuilder(Type type) =>
        type.GetMethod("createForm", BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public);

    // Numbers count up from 1 and texts are "a", "b" …, so that a swapped pair shows.
    internal static object?[] Samples(MethodInfo method) =>
        [.. method.GetParameters().Select((parameter, i) => Sample(parameter.ParameterType, i))];

    static object? Sample(Type type, int index)
    {
        if (type == typeof(string)) return ((char)('a' + index)).ToString();
        if (type == typeof(bool)) return true;
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 0);
        if (type.IsPrimitive) return Convert.ChangeType(index + 1, type);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IReadOnlyList<>))
        {
            var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(type.GetGenericArguments()))!;
            list.Add(Sample(type.GetGenericArguments()[0], index));
            return list;
        }
        if (type.GetConstructors().FirstOrDefault(x => x.GetParameters().Length > 1) is { } constructor
            && type.Name.StartsWith("Vec"))
        {
            return constructor.Invoke([.. constructor.GetParameters().Select((x, i) => Sample(x.ParameterType, i))]);
        }
        return type.GetConstructor([]) is { } plain ? plain.Invoke([]) : null;
    }
}

/// <summary>All request classes, so that one test can go over every one of them.</summary>
public static class RequestCatalogue
{
    public static readonly RequestEntry[] All =
    [
        .. typeof(Proto_Base).Assembly.GetTypes()
            .Where(x => !x.IsAbstract && x.IsSubclassOf(typeof(Proto_Base)))
            .Select(Read).OfType<RequestEntry>().OrderBy(x => x.Path, StringComparer.Ordinal),
    ];

    public static RequestEntry Of<T>() where T : Proto_Base => All.Single(x => x.Type == typeof(T));

    static RequestEntry? Read(Type type)
    {
        MethodInfo? getUrl = type.GetMethod("GetUrl", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy);
        if (getUrl == null) return null;  // a reply record with an envelope

        ParameterInfo[] arguments = getUrl.GetParameters();
        string url = (string)getUrl.Invoke(null, RequestEntry.Samples(getUrl))!;
        string path = url.Contains('?') ? url : string.Join('/', url.Split('/')[..^arguments.Length]);

        var request = (Proto_Base)Activator.CreateInstance(type)!;
        if (RequestEntry.FormBuilder(type) is { } builder) request.Param_FormFuncArgs = RequestEntry.Samples(builder)!;
        return new RequestEntry(type, path, [.. arguments.Select(x => x.Name!.Replace("in_", ""))],
            [.. request.GetFrom().Fields.Select(x => x.Key)],
            type.GetFields().Where(x => x.DeclaringType != typeof(Proto_Base) && !x.IsStatic).ToDictionary(x => x.Name,
                x => x.FieldType));
    }
}
