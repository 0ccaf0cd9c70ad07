using System.Diagnostics.CodeAnalysis;

namespace Kazro.Client.Combat;

/// <summary>
/// A map whose order depends on nothing but what was added and removed: entries are walked by slot, and a new one takes the slot
/// that was freed last. It may be changed while it is walked.
/// </summary>
public sealed class SlotMap<TKey, TValue> where TKey : notnull
{
    readonly Dictionary<TKey, int> _slotOf = [];
    readonly List<(bool Used, TKey Key, TValue Value)> _slots = [];
    readonly Stack<int> _free = new();

    public int Count => _slotOf.Count;
    public ValueEnumerator Values => new(this);

    public TValue this[TKey key]
    {
        get => _slots[_slotOf[key]].Value;
        set
        {
            if (_slotOf.TryGetValue(key, out int slot)) _slots[slot] = (true, key, value);
            else Add(key, value);
        }
    }

    public void Add(TKey key, TValue value)
    {
        _slotOf.Add(key, _free.Count > 0 ? _free.Peek() : _slots.Count);
        if (_free.TryPop(out int slot)) _slots[slot] = (true, key, value);
        else _slots.Add((true, key, value));
    }

    public bool ContainsKey(TKey key) => _slotOf.ContainsKey(key);
    public TValue? GetValueOrDefault(TKey key) => TryGetValue(key, out TValue? value) ? value : default;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        bool found = _slotOf.TryGetValue(key, out int slot);
        value = found ? _slots[slot].Value : default;
        return found;
    }

    public bool Remove(TKey key) => Remove(key, out _);

    public bool Remove(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        if (!_slotOf.Remove(key, out int slot)) return false;
        value = _slots[slot].Value;
        _slots[slot] = default;
        _free.Push(slot);
        return true;
    }

    public void Clear()
    {
        _slotOf.Clear();
        _slots.Clear();
        _free.Clear();
    }

    public Enumerator GetEnumerator() => new(this);

    public struct Enumerator(SlotMap<TKey, TValue> map)
    {
        int _next;

        public KeyValuePair<TKey, TValue> Current { get; private set; }

        public bool MoveNext()
        {
            while (_next < map._slots.Count)
            {
                (bool used, TKey key, TValue value) = map._slots[_next++];
                if (!used) continue;
                Current = new(key, value);
                return true;
            }
            return false;
        }
    }

    public struct ValueEnumerator(SlotMap<TKey, TValue> map)
    {
        Enumerator _entries = new(map);

        public readonly TValue Current => _entries.Current.Value;
        public bool MoveNext() => _entries.MoveNext();
        public readonly ValueEnumerator GetEnumerator() => this;
    }
}
