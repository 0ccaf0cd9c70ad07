namespace Kazro.Engine;

/// <summary>One of the steps that components take each frame. As a type parameter it costs no call through a delegate.</summary>
interface IStep
{
    static abstract string Name { get; }
    static abstract void Take(Component component);
    /// <summary>The component's place in the list: -1 none, from 0 an entry, from -2 down an arrival.</summary>
    static abstract ref int SlotOf(Component component);
}

/// <summary>The components that take one of the steps, by run order and then by creation.</summary>
sealed class StepList<TStep> where TStep : struct, IStep
{
    readonly List<Component> _arrived = [];
    Component?[] _entries = new Component?[64];
    int _count, _holes;

    public void Add(Component component)
    {
        TStep.SlotOf(component) = -2 - _arrived.Count;
        _arrived.Add(component);
    }

    public void Remove(Component component)
    {
        ref int kept = ref TStep.SlotOf(component);
        int slot = kept;
        if (slot == -1) return;
        kept = -1;
        if (slot >= 0) { _entries[slot] = null; _holes++; return; }
        // Not taken in yet: the last arrival fills its place.
        int place = -2 - slot, last = _arrived.Count - 1;
        if (place != last) { _arrived[place] = _arrived[last]; TStep.SlotOf(_arrived[place]) = slot; }
        _arrived.RemoveAt(last);
    }

    /// <summary>Steps everything that was there before the call.</summary>
    public void Run()
    {
        TakeIn();
        Component?[] entries = _entries;
        Component? taking = null;
        int i = 0, count = _count;
        while (i < count)
        {
            // One guard for a whole run of calls: a failing step ends only itself.
            try
            {
                while (i < count)
                    if ((taking = entries[i++]) is not null) TStep.Take(taking);
            }
            catch (Exception e) { taking!.LogFailure(TStep.Name, e); }
        }
    }

    void TakeIn()
    {
        if (_arrived.Count == 0 && _holes <= _count / 4) return;
        _arrived.Sort(Earlier);
        int kept = 0;
        for (int i = 0; i < _count; i++)
            if (_entries[i] is { } component) _entries[kept++] = component;
        int total = kept + _arrived.Count;
        if (total > _entries.Length) Array.Resize(ref _entries, Math.Max(total, _entries.Length * 2));
        // Merged from the back, so that nothing is overwritten before it is read.
        int from = kept - 1, arrived = _arrived.Count - 1;
        for (int to = total - 1; to >= 0; to--)
        {
            Component next = arrived < 0 || from >= 0 && Earlier(_entries[from]!, _arrived[arrived]) > 0
                ? _entries[from--]!
                : _arrived[arrived--];
            _entries[to] = next;
            TStep.SlotOf(next) = to;
        }
        for (int i = total; i < _count; i++) _entries[i] = null;
        _count = total;
        _holes = 0;
        _arrived.Clear();
    }

    static int Earlier(Component a, Component b)
    {
        int order = a.Type.Order.CompareTo(b.Type.Order);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    }
}
