namespace Kazro.Engine;

/// <summary>
/// Tells which components are of a type, base types and interfaces too, faster than a cast could: whole trees are searched with
/// it.
/// </summary>
sealed class TypeFilter
{
    readonly Type _type;
    /// <summary>By number of the component type: 1 taken, 2 not, 0 not asked yet.</summary>
    byte[] _known = [];

    ulong _kinds;
    int _kindsOf;

    TypeFilter(Type type) => _type = type;

    /// <summary>The bits of all types that it takes.</summary>
    public ulong Kinds
    {
        get
        {
            if (_kindsOf == ComponentType.Known.Count) return _kinds;
            _kindsOf = ComponentType.Known.Count;
            foreach (ComponentType type in ComponentType.Known)
                if (Takes(type)) _kinds |= type.Kind;
            return _kinds;
        }
    }

    public static class For<T>
    {
        public static readonly TypeFilter Filter = new(typeof(T));
    }

    public bool Takes(ComponentType type) =>
        (uint)type.Number < (uint)_known.Length && _known[type.Number] is var known and not 0 ? known == 1 : Ask(type);

    bool Ask(ComponentType type)
    {
        if (type.Number >= _known.Length) Array.Resize(ref _known, type.Number + 64);
        bool takes = _type.IsAssignableFrom(type.Class);
        _known[type.Number] = takes ? (byte)1 : (byte)2;
        return takes;
    }
}
