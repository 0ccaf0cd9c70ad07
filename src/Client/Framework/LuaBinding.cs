using System.Reflection;
using System.Runtime.CompilerServices;
using Lua;

namespace Kazro.Client.Framework;

/// <summary>
/// Lets scripts use objects of the classes that were exposed to them: their public properties, fields and methods, and no others.
/// Numbers, truth values, texts and vectors pass as the script's own; a vector is a table with x, y and z.
/// </summary>
public static class LuaBinding
{
    const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    sealed class Handle(object target) : ILuaUserData
    {
        public object Target => target;
        public LuaTable? Metatable { get => Shown; set { } }
    }

    static readonly LuaTable Shown = new()
    {
        ["__index"] = new LuaFunction("index",
            static (call, _) => new(call.Return(Read(call.GetArgument<Handle>(0).Target, call.GetArgument<string>(1))))),
        ["__newindex"] = new LuaFunction("newindex", static (call, _) =>
        {
            Write(call.GetArgument<Handle>(0).Target, call.GetArgument<string>(1), call.GetArgument(2));
            return new(call.Return());
        }),
    };

    /// <summary>One handle an object, so that scripts can compare them.</summary>
    static readonly ConditionalWeakTable<object, Handle> Handles = [];
    static readonly Dictionary<(Type, string), object?> Members = [];
    static IReadOnlyList<Type> _exposed = [];
    static Type? _helpers;

    /// <param name="helpers">Its extension methods count as methods of what they extend, its static properties as
    /// everybody's.</param>
    public static void Expose(IReadOnlyList<Type> types, Type helpers)
    {
        _exposed = types;
        _helpers = helpers;
    }

    /// <summary>Cut off, not rounded; 0 for what is no number.</summary>
    public static int Whole(LuaValue value) => value.TryRead(out double number) ? (int)number : 0;

    /// <summary>Objects of other classes can only be handed on.</summary>
    public static LuaValue Wrap(object? value) => value switch
    {
        null => LuaValue.Nil,
        bool truth => truth,
        string text => text,
        Vector3 v => new LuaTable { ["x"] = v.X, ["y"] = v.Y, ["z"] = v.Z },
        IConvertible number => number.ToDouble(null),
        ILuaUserData own => LuaValue.FromUserData(own),
        _ => LuaValue.FromUserData(Handles.GetValue(value, static target => new Handle(target))),
    };

    /// <summary>A value or a method of that name; nil when scripts may see none.</summary>
    public static LuaValue Read(object target, string name) => Member(target.GetType(), name) switch
    {
        PropertyInfo { GetMethod.IsPublic: true } property => Wrap(property.GetValue(target)),
        FieldInfo field => Wrap(field.GetValue(target)),
        LuaFunction method => method,
        _ => LuaValue.Nil,
    };

    static void Write(object target, string name, LuaValue value)
    {
        object? member = Member(target.GetType(), name);
        if (member is PropertyInfo { SetMethod.IsPublic: true } property
            && Unwrap(value, property.PropertyType, out object? given))
        {
            property.SetValue(target, given);
        }
        else if (member is FieldInfo { IsInitOnly: false } field && Unwrap(value, field.FieldType, out given))
            field.SetValue(target, given);
        else throw new InvalidOperationException($"{name} can't be set to {value}");
    }

    static object? Member(Type type, string name)
    {
        if (!Members.TryGetValue((type, name), out object? member)) Members[(type, name)] = member = Find(type, name);
        return member;
    }

    static object? Find(Type type, string name)
    {
        if (!_exposed.Contains(type)) return null;
        // What a class has from a base that isn't exposed stays hidden: that is the way to the engine and to reflection.
        MemberInfo[] found =
        [
            .. type.GetMember(name, Public).Where(static member => _exposed.Contains(member.DeclaringType)),
            .. (_helpers?.GetMember(name, BindingFlags.Public | BindingFlags.Static) ?? [])
                .Where(member => member is PropertyInfo || Extends(member, type)),
        ];
        MethodInfo[] methods = [.. found.OfType<MethodInfo>().Where(static method => !method.IsGenericMethod)
            .OrderBy(static method => method.MetadataToken)];
        return methods.Length == 0
            ? found.FirstOrDefault()
            : new LuaFunction(name, (call, _) => new(call.Return(Invoke(methods, call.Arguments))));
    }

    static bool Extends(MemberInfo member, Type type) =>
        member is MethodInfo method && method.IsDefined(typeof(ExtensionAttribute))
        && method.GetParameters()[0].ParameterType.IsAssignableFrom(type);

    /// <summary>Calls the first of the methods that the arguments fit. The first argument is the object.</summary>
    static LuaValue Invoke(MethodInfo[] methods, ReadOnlySpan<LuaValue> arguments)
    {
        foreach (MethodInfo method in methods)
        {
            ParameterInfo[] parameters = method.GetParameters();
            int first = method.IsDefined(typeof(ExtensionAttribute)) ? 0 : 1;
            if (arguments.Length - first != parameters.Length) continue;
            object? target = null;
            object?[] given = new object?[parameters.Length];
            bool fits = method.IsStatic || Unwrap(arguments[0], method.DeclaringType!, out target);
            for (int i = 0; i < given.Length; i++)
                fits &= Unwrap(arguments[first + i], parameters[i].ParameterType, out given[i]);
            if (fits) return Wrap(method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, given, null));
        }
        throw new InvalidOperationException($"{methods[0].Name} takes other arguments");
    }

    static bool Unwrap(LuaValue value, Type type, out object? result)
    {
        result = value.Type switch
        {
            LuaValueType.Boolean => value.ToBoolean(),
            LuaValueType.String => value.Read<string>(),
            LuaValueType.Number when type.IsEnum => Enum.ToObject(type, Whole(value)),
            LuaValueType.Number when type == typeof(float) => value.Read<float>(),
            LuaValueType.Number when type == typeof(double) => value.Read<double>(),
            LuaValueType.Number when type.IsPrimitive && type != typeof(bool) =>
                Convert.ChangeType(Math.Truncate(value.Read<double>()), type),
            LuaValueType.Table when value.Read<LuaTable>() is var v =>
                new Vector3(v["x"].Read<float>(), v["y"].Read<float>(), v["z"].Read<float>()),
            LuaValueType.UserData => value.Read<ILuaUserData>() is var data && data is Handle handle ? handle.Target : data,
            _ => null,
        };
        return value.Type == LuaValueType.Nil ? !type.IsValueType : type.IsInstanceOfType(result);
    }
}
