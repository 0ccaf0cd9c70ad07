using System.Collections.Concurrent;
using System.Reflection;

namespace Kazro.Engine;

/// <summary>Which fields of a component or record are authored.</summary>
public static class AuthoredFields
{
    static readonly ConcurrentDictionary<Type, FieldInfo[]> Known = [];

    /// <summary>Base classes first, in order of declaration.</summary>
    public static FieldInfo[] Of(Type type)
    {
        if (Known.TryGetValue(type, out FieldInfo[]? fields)) return fields;
        var found = new List<FieldInfo>();
        Collect(type, found);
        return Known[type] = found.ToArray();
    }

    /// <summary>Finds out now, on any thread, what the first one of this class to be read would wait for.</summary>
    public static void Prepare(Type type)
    {
        if (!type.IsAbstract && (type.IsSubclassOf(typeof(Component)) || IsRecord(type))) AuthoredClass.Of(type);
    }

    /// <summary>What authors write for it: the field's name without a leading underscore, or that of its property.</summary>
    public static string NameOf(FieldInfo field)
    {
        string name = field.Name;
        return name.StartsWith('<') ? name[1..name.IndexOf('>')] : name.TrimStart('_');
    }

    static void Collect(Type? type, List<FieldInfo> found)
    {
        if (type is null || type == typeof(object) || type == typeof(Component) || type == typeof(Asset)) return;
        Collect(type.BaseType, found);
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
            | BindingFlags.DeclaredOnly))
        {
            if (!field.IsInitOnly && IsAuthored(field) && CanBeAuthored(field.FieldType)) found.Add(field);
        }
    }

    static bool IsAuthored(FieldInfo field) =>
        field.IsPublic ? !field.IsDefined(typeof(NotAuthoredAttribute)) : Mark<AuthoredAttribute>(field) is not null;

    /// <summary>An attribute of the field, or of the property that it holds the value of.</summary>
    public static T? Mark<T>(FieldInfo field) where T : Attribute
    {
        if (!field.Name.StartsWith('<')) return field.GetCustomAttribute<T>();
        return field.DeclaringType!.GetProperty(NameOf(field),
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            ?.GetCustomAttribute<T>();
    }

    /// <summary>
    /// Numbers, enums, vectors and their like, texts, engine objects, records marked as authored, and arrays and lists of these.
    /// </summary>
    public static bool CanBeAuthored(Type type)
    {
        if (type == typeof(string) || typeof(EngineObject).IsAssignableFrom(type)) return true;
        if (type.IsValueType) return IsPlain(type);
        if (ElementType(type) is { } element) return CanBeAuthored(element);
        return IsRecord(type);
    }

    /// <summary>A value without references inside. Those are copied and read byte by byte.</summary>
    static bool IsPlain(Type type)
    {
        if (type.IsPrimitive || type.IsEnum) return true;
        if (!type.IsValueType) return false;
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (!IsPlain(field.FieldType)) return false;
        return true;
    }

    public static bool IsRecord(Type type) => type.IsClass && type.IsDefined(typeof(AuthoredAttribute), true);

    /// <summary>What an array or list holds; null for other types.</summary>
    public static Type? ElementType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }
}
