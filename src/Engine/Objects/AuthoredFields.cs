using System.Reflection;

namespace Kazro.Engine;

/// <summary>Which fields of a component or record are authored.</summary>
public static class AuthoredFields
{
    static readonly Dictionary<Type, FieldInfo[]> Known = [];

    /// <summary>Base classes first, in order of declaration.</summary>
    public static FieldInfo[] Of(Type type)
    {
        if (Known.TryGetValue(type, out FieldInfo[]? fields)) return fields;
        var found = new List<FieldInfo>();
        Collect(type, found);
        return Known[type] = found.ToArray();
    }

    static void Collect(Type? type, List<FieldInfo> found)
    {
        if (type is null || type == typeof(object) || type == typeof(Component) || type == typeof(EngineObject)) return;
        Collect(type.BaseType, found);
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            if (!field.IsInitOnly && IsAuthored(type, field) && CanBeAuthored(field.FieldType)) found.Add(field);
    }

    static bool IsAuthored(Type type, FieldInfo field)
    {
        if (field.IsPublic) return !field.IsDefined(typeof(NotAuthoredAttribute));
        if (field.IsDefined(typeof(AuthoredAttribute))) return true;
        if (!field.Name.StartsWith('<')) return false;
        PropertyInfo? property = type.GetProperty(field.Name[1..field.Name.IndexOf('>')], BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        return property is not null && property.IsDefined(typeof(AuthoredAttribute));
    }

    /// <summary>Values, texts, engine objects, records marked as authored, and arrays and lists of these.</summary>
    public static bool CanBeAuthored(Type type)
    {
        if (type.IsValueType || type == typeof(string) || typeof(EngineObject).IsAssignableFrom(type)) return true;
        if (ElementType(type) is { } element) return CanBeAuthored(element);
        return IsRecord(type);
    }

    public static bool IsRecord(Type type) => type.IsClass && type.IsDefined(typeof(AuthoredAttribute), true);

    /// <summary>What an array or list holds; null for other types.</summary>
    public static Type? ElementType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }
}
