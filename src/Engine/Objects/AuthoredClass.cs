using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Kazro.Engine;

/// <summary>
/// Where the authored fields of a component, record or data asset lie in memory, and how their values are read and
/// copied. Fields are written in place, without boxing and without code compiled for each class: a screen is opened
/// once or twice, a damage number a thousand times, and both must be quick.
/// </summary>
sealed class AuthoredClass
{
    static readonly ConcurrentDictionary<Type, AuthoredClass> Known = [];

    readonly FieldInfo[] _fields;
    readonly int[] _offsets;
    readonly ValueForm[] _forms;
    /// <summary>What a copy takes over: plain values that lie side by side go in one piece.</summary>
    readonly (int Offset, ValueForm Form)[] _pieces;

    AuthoredClass(Type type)
    {
        Class = type;
        _fields = AuthoredFields.Of(type);
        _offsets = OffsetsOf(type, _fields);
        _forms = Array.ConvertAll(_fields, static field => ValueForm.Of(field.FieldType));
        _pieces = [.. Pieces()];
    }

    public Type Class { get; }

    public static AuthoredClass Of(Type type) =>
        Known.TryGetValue(type, out AuthoredClass? known) ? known : Known[type] = new AuthoredClass(type);

    public object New() => Activator.CreateInstance(Class)!;

    /// <summary>The field that content calls by this name, or none.</summary>
    public (ValueForm Form, int Offset, FieldInfo Field)? Find(string name)
    {
        for (int i = 0; i < _fields.Length; i++)
            if (_fields[i].Name == name) return (_forms[i], _offsets[i], _fields[i]);
        return null;
    }

    public void Copy(object from, object to)
    {
        foreach ((int offset, ValueForm form) in _pieces) form.Copy(ref At(from, offset), ref At(to, offset));
    }

    IEnumerable<(int, ValueForm)> Pieces()
    {
        int[] order = [.. Enumerable.Range(0, _forms.Length).OrderBy(i => _offsets[i])];
        for (int next = 0; next < order.Length;)
        {
            int first = order[next], end = _offsets[first];
            if (!_forms[first].IsPlain) { next++; yield return (end, _forms[first]); continue; }
            int begin = next;
            for (; next < order.Length && _forms[order[next]].IsPlain && _offsets[order[next]] == end; next++)
                end += RuntimeHelpers.SizeOf(_fields[order[next]].FieldType.TypeHandle);
            yield return (_offsets[first], next - begin == 1 ? _forms[first] : ValueForm.Block(end - _offsets[first]));
        }
    }

    /// <summary>The memory of a field of <paramref name="target"/>.</summary>
    public static ref byte At(object target, int offset) => ref Unsafe.Add(ref Unsafe.As<Memory>(target).First, offset);

    // Any object seen as its bytes.
    sealed class Memory { public byte First; }

    static int[] OffsetsOf(Type type, FieldInfo[] fields)
    {
        var offsets = new int[fields.Length];
        if (fields.Length == 0) return offsets;
        FieldInfo first = typeof(Memory).GetField(nameof(Memory.First))!;
        var measure = new DynamicMethod("offsets", typeof(void), [typeof(object), typeof(int[])],
            typeof(AuthoredClass).Module, skipVisibility: true);
        ILGenerator code = measure.GetILGenerator();
        for (int i = 0; i < fields.Length; i++)
        {
            code.Emit(OpCodes.Ldarg_1);
            code.Emit(OpCodes.Ldc_I4, i);
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Ldflda, fields[i]);
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Ldflda, first);
            code.Emit(OpCodes.Sub);
            code.Emit(OpCodes.Conv_I4);
            code.Emit(OpCodes.Stelem_I4);
        }
        code.Emit(OpCodes.Ret);
        measure.CreateDelegate<Action<object, int[]>>()(RuntimeHelpers.GetUninitializedObject(type), offsets);
        return offsets;
    }
}
