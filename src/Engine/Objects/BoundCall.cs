/*
 * Calls a component's method by its name when an event fires. The first call looks the method up
 * by reflection and keeps it, with a delegate where the signature allows one. Later calls use that
 * delegate or, failing that, fill an array of arguments and go through reflection. Without a
 * Target nothing happens.
 */
using System.Globalization;
using System.Reflection;

namespace Kazro.Engine;

/// <summary>A method that an author bound to an event, with the arguments written there.</summary>
[Authored]
public sealed class BoundCall
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Whose method it is.</summary>
    public Component? Target;
    public string Method = "";
    /// <summary>For the first parameters; what the event itself has to say fills the next one.</summary>
    public string[] Arguments = [];
    /// <summary>Fills the parameter that takes an object or component.</summary>
    public EngineObject? Object;

    /// <summary>
    /// Kept from the first successful binding on: changing Target or Method later doesn't bind
    /// anew. Neither field is marked as authored, so AuthoredClass doesn't copy them.
    /// </summary>
    MethodInfo? _method;
    Delegate? _direct;

    public void Invoke()
    {
        if (!Bind(null)) return;
        if (_direct is Action call) call();
        else InvokeWith(null);
    }

    public void Invoke<T>(T value)
    {
        if (!Bind(typeof(T))) return;
        switch (_direct)
        {
            case Action<T> call: call(value); break;
            case Action call: call(); break;
            default: InvokeWith(value); break;
        }
    }

    /// <summary>The method that a bound name means, the class's own before those of its bases.</summary>
    public static MethodInfo? Find(Type type, string name)
    {
        // Each class is asked only for its own methods, so private ones of bases are found too;
        // those declared by Component itself are out of reach.
        for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (MethodInfo method in at.GetMethods(Members))
                if (method.Name == name && !method.IsGenericMethodDefinition) return method;
        return null;
    }

    bool Bind(Type? valueType)
    {
        if (Target == null) return false;
        if (_method is not null) return true;
        _method = Find(Target!.GetType(), Method) ?? throw new MissingMethodException(Target.GetType().Name, Method);
        ParameterInfo[] parameters = _method.GetParameters();
        if (_method.ReturnType != typeof(void)) return true;
        if (parameters.Length == 0) _direct = _method.CreateDelegate<Action>(Target);
        else if (parameters.Length == 1 && Arguments.Length == 0 && Object is null && parameters[0].ParameterType == valueType)
            _direct = _method.CreateDelegate(typeof(Action<>).MakeGenericType(valueType), Target);
        return true;
    }

    void InvokeWith(object? value)
    {
        ParameterInfo[] parameters = _method!.GetParameters();
        // For a method (int page, bool on) with "2" in Arguments and the value true, this becomes
        // 2 and true. What nothing fills stays null, which reflection passes as the default of a
        // value type.
        var arguments = new object?[parameters.Length];
        int written = 0;
        for (int i = 0; i < parameters.Length; i++)
        {
            Type type = parameters[i].ParameterType;
            if (Object is not null && type.IsInstanceOfType(Object)) arguments[i] = Object;
            else if (written < Arguments.Length) arguments[i] = Convert(Arguments[written++], type);
            else if (type.IsInstanceOfType(value)) arguments[i] = value;
            else if (parameters[i].HasDefaultValue) arguments[i] = parameters[i].DefaultValue;
        }
        // Without this flag reflection would wrap the method's own exception, and the event's log
        // would show the wrapper.
        _method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on every machine; text that doesn't fit the type
    /// throws.
    /// </summary>
    static object Convert(string text, Type type) =>
        type.IsEnum ? Enum.Parse(type, text) : System.Convert.ChangeType(text, type, CultureInfo.InvariantCulture);

    public override string ToString() => $"{Target}: {Method}";
}
