/*
 * Reads authored values from a TreeReader and copies them from place to place through byte
 * references, so that no value has to be boxed. Of gives the form for a type and keeps it for
 * later calls; Make chooses which class serves the type. Forms for arrays and lists fetch the form
 * of their element at first use and hand it a reference to one element after another. A form must
 * only be given places of the type it was made for, since the references carry no type of their
 * own.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>
/// How values of one authored type are read from content and copied, straight into the memory of a field or list element.
/// </summary>
abstract class ValueForm
{
    static readonly ConcurrentDictionary<Type, ValueForm> Known = [];

    /// <summary>
    /// Two threads may both make a form for a new type; the one stored last is what later calls
    /// find.
    /// </summary>
    public static ValueForm Of(Type type) => Known.TryGetValue(type, out ValueForm? known) ? known : Known[type] = Make(type);

    /// <summary>So many bytes without references, whatever they mean.</summary>
    public static ValueForm Block(int size) => new BlockForm(size);

    public abstract void Read(TreeReader reader, ref byte to);
    public abstract void Copy(ref byte from, ref byte to);

    /// <summary>A list of these is copied in one piece.</summary>
    public virtual bool IsPlain => false;

    /// <summary>
    /// The order counts: strings, assets, engine objects, arrays and lists are classes too, so they
    /// must be picked out before the test for IsClass, which would treat them as records to be
    /// copied field by field.
    /// </summary>
    static ValueForm Make(Type type)
    {
        if (type == typeof(string)) return new TextForm();
        if (typeof(Asset).IsAssignableFrom(type)) return new AssetForm(type);
        if (typeof(EngineObject).IsAssignableFrom(type)) return new ObjectForm(type);
        if (AuthoredFields.ElementType(type) is { } element)
        {
            return type.IsArray
                ? new ArrayForm(element)
                : (ValueForm)Activator.CreateInstance(typeof(ListForm<>).MakeGenericType(element))!;
        }
        if (type.IsClass) return new RecordForm(type);
        // Only the size matters for moving bits, so types share forms: an int, a float and an enum
        // over int all use PlainForm<int>. A struct of 20 bytes has no case here and gets a
        // BlockForm.
        return RuntimeHelpers.SizeOf(type.TypeHandle) switch
        {
            1 => new PlainForm<byte>(),
            2 => new PlainForm<short>(),
            4 => new PlainForm<int>(),
            8 => new PlainForm<long>(),
            12 => new PlainForm<Vector3>(),
            16 => new PlainForm<Vector4>(),
            var size => new BlockForm(size),
        };
    }

    /// <summary>
    /// Sees the place as an object reference without any check. Storing through it, rather than as
    /// raw bytes, lets the garbage collector notice the new reference.
    /// </summary>
    static ref object? Reference(ref byte at) => ref Unsafe.As<byte, object?>(ref at);

    /// <summary>Numbers, enums, vectors and other values without references.</summary>
    sealed class PlainForm<T> : ValueForm where T : unmanaged
    {
        public override bool IsPlain => true;
        /// <summary>
        /// Unaligned because T only stands in for the size: a struct of two floats goes through
        /// PlainForm&lt;long&gt; but may lie at an address that is a multiple of 4 and not of 8.
        /// </summary>
        public override void Read(TreeReader reader, ref byte to) => Unsafe.WriteUnaligned(ref to, reader.ReadPlain<T>());
        public override void Copy(ref byte from, ref byte to) => Unsafe.WriteUnaligned(ref to, Unsafe.ReadUnaligned<T>(ref from));
    }

    sealed class BlockForm(int size) : ValueForm
    {
        public override bool IsPlain => true;
        public override void Read(TreeReader reader, ref byte to) =>
            reader.ReadBytes(size).CopyTo(MemoryMarshal.CreateSpan(ref to, size));
        public override void Copy(ref byte from, ref byte to) => Unsafe.CopyBlockUnaligned(ref to, ref from, (uint)size);
    }

    sealed class TextForm : ValueForm
    {
        public override void Read(TreeReader reader, ref byte to) => Reference(ref to) = reader.ReadText();
        /// <summary>
        /// Strings can't change, so both places may share one.
        /// </summary>
        public override void Copy(ref byte from, ref byte to) => Reference(ref to) = Reference(ref from);
    }

    /// <summary>An asset named by its path; copies share it.</summary>
    sealed class AssetForm(Type type) : ValueForm
    {
        public override void Read(TreeReader reader, ref byte to) => Reference(ref to) = reader.ReadAsset(type);
        public override void Copy(ref byte from, ref byte to) => Reference(ref to) = Reference(ref from);
    }

    /// <summary>A scene object or component. One inside the copied tree becomes its twin.</summary>
    sealed class ObjectForm(Type type) : ValueForm
    {
        public override void Read(TreeReader reader, ref byte to) => Reference(ref to) = reader.ReadObject(type);

        /// <summary>
        /// A reference to something with a CopyTarget is turned to that target; null stays null,
        /// and anything without a target is kept as it is. A Transform is reached by way of its
        /// object's target. Targets must therefore be set before values are copied, or the copy
        /// would point back into the first tree.
        /// </summary>
        public override void Copy(ref byte from, ref byte to)
        {
            var value = Unsafe.As<EngineObject?>(Reference(ref from));
            Reference(ref to) = value is Transform { Object.CopyTarget: SceneObject twin }
                ? twin.Transform
                : value?.CopyTarget ?? value;
        }
    }

    sealed class RecordForm(Type type) : ValueForm
    {
        AuthoredClass? _own;

        public override void Read(TreeReader reader, ref byte to) => Reference(ref to) = reader.ReadRecord(type);

        /// <summary>
        /// Goes by the class of the value, not of the field, so a derived record keeps its class
        /// and its own fields. Each call makes a new copy: two fields that share one record end up
        /// with two.
        /// </summary>
        public override void Copy(ref byte from, ref byte to)
        {
            object? value = Reference(ref from);
            if (value is null) { Reference(ref to) = null; return; }
            // A record may hold its own kind: its class can be looked up only now.
            AuthoredClass own = value.GetType() == type ? _own ??= AuthoredClass.Of(type) : AuthoredClass.Of(value.GetType());
            object copy = own.New();
            own.Copy(value, copy);
            Reference(ref to) = copy;
        }
    }

    sealed class ArrayForm(Type element) : ValueForm
    {
        /// <summary>
        /// Bytes from one element to the next: structs lie in the array itself, while for classes
        /// it holds only references.
        /// </summary>
        readonly int _size = element.IsValueType ? RuntimeHelpers.SizeOf(element.TypeHandle) : IntPtr.Size;
        ValueForm? _items;
        ValueForm Items => _items ??= Of(element);

        public override void Read(TreeReader reader, ref byte to)
        {
            int count = reader.ReadCount();
            Array array = Array.CreateInstance(element, count);
            ref byte item = ref MemoryMarshal.GetArrayDataReference(array);
            // After the last element the reference points just past the end, which is allowed as
            // long as nothing is read there. A count of 0 gives an empty array, not null.
            for (int i = 0; i < count; i++, item = ref Unsafe.Add(ref item, _size)) Items.Read(reader, ref item);
            Reference(ref to) = array;
        }

        public override void Copy(ref byte from, ref byte to)
        {
            var array = Unsafe.As<Array?>(Reference(ref from));
            // An empty array has nothing that could change, so it is shared.
            if (array is null || array.Length == 0) { Reference(ref to) = array; return; }
            if (Items.IsPlain) { Reference(ref to) = array.Clone(); return; }
            Array copy = Array.CreateInstance(element, array.Length);
            ref byte a = ref MemoryMarshal.GetArrayDataReference(array), b = ref MemoryMarshal.GetArrayDataReference(copy);
            for (int i = 0; i < array.Length; i++, a = ref Unsafe.Add(ref a, _size), b = ref Unsafe.Add(ref b, _size))
                Items.Copy(ref a, ref b);
            Reference(ref to) = copy;
        }
    }

    sealed class ListForm<T> : ValueForm
    {
        ValueForm? _items;
        ValueForm Items => _items ??= Of(typeof(T));

        public override void Read(TreeReader reader, ref byte to)
        {
            int count = reader.ReadCount();
            var list = new List<T>(count);
            // Gives the list its full length at once, so that its elements have memory to write
            // into. The list must not grow while the span is in use, as it would move to another
            // array.
            CollectionsMarshal.SetCount(list, count);
            foreach (ref T item in CollectionsMarshal.AsSpan(list)) Items.Read(reader, ref Unsafe.As<T, byte>(ref item));
            Reference(ref to) = list;
        }

        public override void Copy(ref byte from, ref byte to)
        {
            var list = Unsafe.As<List<T>?>(Reference(ref from));
            if (list is null) { Reference(ref to) = null; return; }
            // Unlike an empty array, an empty list gets a copy: it could be added to later, and
            // that must not show in the other.
            if (Items.IsPlain || list.Count == 0) { Reference(ref to) = new List<T>(list); return; }
            var copy = new List<T>(list.Count);
            CollectionsMarshal.SetCount(copy, list.Count);
            Span<T> a = CollectionsMarshal.AsSpan(list), b = CollectionsMarshal.AsSpan(copy);
            for (int i = 0; i < a.Length; i++) Items.Copy(ref Unsafe.As<T, byte>(ref a[i]), ref Unsafe.As<T, byte>(ref b[i]));
            Reference(ref to) = copy;
        }
    }
}
