/*
 * Keeps a running list of active components for each type asked for through For<T>, so that
 * finding them needs no search of the trees. A component's IndexSlots runs parallel to its type's
 * Indexes: number i is its place in the list of index i. Add and Remove keep both sides in step,
 * and an index asked for late fills itself from the loaded scenes.
 */
namespace Kazro.Engine;

/// <summary>The active components of one type in the loaded scenes, in the order in which they became active.</summary>
sealed class TypeIndex
{
    static readonly List<TypeIndex> All = [];

    readonly Type _type;
    readonly List<Component?> _entries = [];
    /// <summary>
    /// Every place before _first is empty; _holes counts all empty places.
    /// </summary>
    int _first, _holes;

    TypeIndex(Type type) => _type = type;

    /// <summary>One static slot a type: the look-up is asked many times a frame.</summary>
    public static class For<T> where T : class
    {
        public static readonly TypeIndex Index = Make(typeof(T));
    }

    static TypeIndex Make(Type type)
    {
        var index = new TypeIndex(type);
        // Must come before the walk: Collect finds the new index through IndexesOf, which reads
        // All, and would otherwise skip every component.
        All.Add(index);
        foreach (Scene scene in Scenes.AllLoaded)
            foreach (Transform root in scene.RootList) index.Collect(root.Object);
        return index;
    }

    void Collect(SceneObject at)
    {
        if (!at.IsActiveInTree) return;
        for (int i = 0; i < at.Components.Count; i++)
        {
            Component component = at.Components[i];
            if (component.IndexSlots is null || !_type.IsInstanceOfType(component)) continue;
            int[] slots = component.IndexSlots;
            // As many slots as indexes means that the component is in here already. One with 2
            // slots whose type now has 3 indexes gets its third, which is this one, as the newest
            // comes last.
            if (slots.Length == IndexesOf(component.Type).Length) continue;
            Array.Resize(ref slots, slots.Length + 1);
            slots[^1] = _entries.Count;
            _entries.Add(component);
            component.IndexSlots = slots;
        }
        foreach (Transform child in at.Transform.Children) Collect(child.Object);
    }

    public static void Add(Component component)
    {
        TypeIndex[] indexes = IndexesOf(component.Type);
        // Empty rather than null when no index takes the type: null says that the component isn't
        // in.
        var slots = indexes.Length == 0 ? [] : new int[indexes.Length];
        for (int i = 0; i < indexes.Length; i++)
        {
            slots[i] = indexes[i]._entries.Count;
            indexes[i]._entries.Add(component);
        }
        component.IndexSlots = slots;
    }

    public static void Remove(Component component)
    {
        int[] slots = component.IndexSlots!;
        component.IndexSlots = null;
        for (int i = 0; i < slots.Length; i++) component.Type.Indexes[i].RemoveAt(slots[i]);
    }

    static TypeIndex[] IndexesOf(ComponentType type)
    {
        if (type.IndexesKnown == All.Count) return type.Indexes;
        // New indexes are only ever appended, so slots of components that are in already stay right.
        var indexes = new List<TypeIndex>(type.Indexes);
        for (int i = type.IndexesKnown; i < All.Count; i++)
            if (All[i]._type.IsAssignableFrom(type.Class)) indexes.Add(All[i]);
        type.IndexesKnown = All.Count;
        return type.Indexes = indexes.ToArray();
    }

    void RemoveAt(int slot)
    {
        _entries[slot] = null;
        _holes++;
        // Closes up only with more than 32 holes that make up at least half the list: 33 of 66 do,
        // 33 of 67 don't. Places then change, so the slots of the components that stay are
        // rewritten.
        if (_holes <= 32 || _holes * 2 < _entries.Count) return;
        int to = 0;
        for (int from = 0; from < _entries.Count; from++)
        {
            Component? component = _entries[from];
            if (component is null) continue;
            _entries[to] = component;
            component.IndexSlots![Array.IndexOf(component.Type.Indexes, this)] = to++;
        }
        _entries.RemoveRange(to, _entries.Count - to);
        _holes = _first = 0;
    }

    /// <summary>With <see cref="this"/>: for walks that must not copy. Places may be empty.</summary>
    public int Count => _entries.Count;
    public Component? this[int place] => _entries[place];

    public Component? First
    {
        get
        {
            // Holes are never refilled, so the search needn't go back until RemoveAt closes up and
            // sets _first to 0.
            while (_first < _entries.Count)
            {
                if (_entries[_first] is { } component) return component;
                _first++;
            }
            return null;
        }
    }

    public void CopyTo<T>(List<T> found) where T : class
    {
        foreach (Component? component in _entries)
            if (component is T match) found.Add(match);
    }
}
