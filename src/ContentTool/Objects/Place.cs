/*
 * Follows a dotted path from an object through its records to one field, and writes a value there.
 * Find makes the records that are missing on the way, so it changes the owner even before Write is
 * called. Write then sets the field once or appends to its list.
 */
using System.Reflection;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Where a <c>field</c> attribute leads: "uiLabel_name", "buttons[]" to append, "param.targets[]" into a record.
/// </summary>
readonly record struct Place(ObjectModel Holder, FieldInfo Field, Type Type, bool Appends)
{
    public static Place Find(ObjectModel owner, string path, Element at)
    {
        // "param.targets[]" appends, and its names are "param" and "targets": the first leads into
        // a record, the second is the field in it.
        bool appends = path.EndsWith("[]");
        string[] names = (appends ? path[..^2] : path).Split('.');
        ObjectModel holder = owner;
        for (int i = 0; ; i++)
        {
            FieldInfo field = holder.Find(names[i]) ?? throw at.Fault($"{holder.Type.Name} has no field {names[i]}");
            if (i == names.Length - 1)
            {
                Type? element = AuthoredFields.ElementType(field.FieldType);
                if (appends && element is null) throw at.Fault($"{holder.Type.Name}.{names[i]} is no list");
                if (!appends && element is not null) throw at.Fault($"{holder.Type.Name}.{names[i]} is a list: write {path}[]");
                // For a list, Type is that of one item, as Write adds a single item at a time.
                return new Place(holder, field, element ?? field.FieldType, appends);
            }
            if (!AuthoredFields.IsRecord(field.FieldType)) throw at.Fault($"{holder.Type.Name}.{names[i]} is no record");
            // The new record is stored at once, so that later paths through the same field meet in
            // it.
            if (!holder.Fields.TryGetValue(field, out Value? value))
                holder.Fields[field] = value = new Value.Record(new ObjectModel(field.FieldType, owner.Node, at));
            holder = ((Value.Record)value).Content;
        }
    }

    public void Write(Value value, Element at)
    {
        if (!Appends)
        {
            // TryAdd keeps the first value, and a second one is a fault, even if the first didn't
            // come through a Place.
            if (!Holder.Fields.TryAdd(Field, value))
                throw at.Fault($"{Holder.Type.Name}.{AuthoredFields.NameOf(Field)} is given twice");
            return;
        }
        if (!Holder.Fields.TryGetValue(Field, out Value? items)) Holder.Fields[Field] = items = new Value.Items([]);
        ((Value.Items)items).Content.Add(value);
    }
}
