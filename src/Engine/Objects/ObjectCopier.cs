using System.Collections;
using System.Linq.Expressions;
using System.Reflection;

namespace Kazro.Engine;

/// <summary>
/// Copies object trees: authored fields are taken over, assets shared, references inside the template point into the
/// copy, all else stays as the constructor leaves it.
/// </summary>
static class ObjectCopier
{
    delegate void FieldCopy(object from, object to);

    static readonly Dictionary<Type, FieldCopy> Plans = [];

    public static SceneObject Copy(SceneObject template, Transform? parent)
    {
        SceneObject copy = CopyDetached(template);
        copy.Name += "(Clone)";
        if (parent == null) Hang(copy, Scenes.Active);
        else copy.Transform.SetParent(parent, keepWorld: false);
        return copy;
    }

    public static void CopyInto(Scene scene, SceneObject template) => Hang(CopyDetached(template), scene);

    /// <summary>Puts a copy at the root of a scene, where it comes to life.</summary>
    public static void Hang(SceneObject copy, Scene scene) => Scenes.MoveRoot(copy, scene);

    /// <summary>A copy outside every scene: nothing on it runs yet.</summary>
    public static SceneObject CopyDetached(SceneObject template)
    {
        SceneObject copy = CopyTree(template, null);
        CopyFields(template);
        Forget(template);
        return copy;
    }

    static SceneObject CopyTree(SceneObject from, Transform? parent)
    {
        SceneObject to = SceneObject.Detached(from.Name);
        if (parent is not null) to.Transform.Attach(parent);
        to.Tag = from.Tag;
        to.Layer = from.Layer;
        to.Active = from.Active;
        to.Transform.LocalPosition = from.Transform.LocalPosition;
        to.Transform.LocalRotation = from.Transform.LocalRotation;
        to.Transform.LocalScale = from.Transform.LocalScale;
        from.CopyTarget = to;
        from.Transform.CopyTarget = to.Transform;
        for (int i = 0; i < from.Components.Count; i++)
        {
            Component component = from.Components[i];
            var twin = (Component)component.Type.New();
            to.Add(twin);
            component.CopyTarget = twin;
        }
        foreach (Transform child in from.Transform.Children) CopyTree(child.Object, to.Transform);
        return to;
    }

    static void CopyFields(SceneObject from)
    {
        for (int i = 0; i < from.Components.Count; i++)
        {
            Component component = from.Components[i], twin = (Component)component.CopyTarget!;
            twin.IsOn = component.IsOn;
            PlanOf(component.GetType())(component, twin);
        }
        foreach (Transform child in from.Transform.Children) CopyFields(child.Object);
    }

    static void Forget(SceneObject from)
    {
        from.CopyTarget = from.Transform.CopyTarget = null;
        foreach (Component component in from.Components) component.CopyTarget = null;
        foreach (Transform child in from.Transform.Children) Forget(child.Object);
    }

    /// <summary>One compiled function a class: plain fields are assigned, the others go through <see cref="CopyValue"/>.</summary>
    static FieldCopy PlanOf(Type type)
    {
        if (Plans.TryGetValue(type, out FieldCopy? plan)) return plan;
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        ParameterExpression source = Expression.Variable(type), target = Expression.Variable(type);
        var steps = new List<Expression>
        {
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        };
        MethodInfo copyValue = typeof(ObjectCopier).GetMethod(nameof(CopyValue), BindingFlags.Static | BindingFlags.NonPublic)!;
        foreach (FieldInfo field in AuthoredFields.Of(type))
        {
            Expression value = Expression.Field(source, field);
            if (!IsShared(field.FieldType)) value = Expression.Convert(Expression.Call(copyValue, Expression.Convert(value, typeof(object))), field.FieldType);
            steps.Add(Expression.Assign(Expression.Field(target, field), value));
        }
        return Plans[type] = Expression.Lambda<FieldCopy>(Expression.Block([source, target], steps), from, to).Compile();
    }

    static bool IsShared(Type type) => type.IsValueType || type == typeof(string) || typeof(Asset).IsAssignableFrom(type);

    static object? CopyValue(object? value)
    {
        switch (value)
        {
            case null: return null;
            case EngineObject reference: return reference.CopyTarget ?? reference;
            case string or ValueType: return value;
            case Array array:
                Array arrayCopy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                if (IsShared(array.GetType().GetElementType()!)) Array.Copy(array, arrayCopy, array.Length);
                else for (int i = 0; i < array.Length; i++) arrayCopy.SetValue(CopyValue(array.GetValue(i)), i);
                return arrayCopy;
            case IList list:
                var listCopy = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (object? item in list) listCopy.Add(CopyValue(item));
                return listCopy;
            default:
                object copy = Activator.CreateInstance(value.GetType())!;
                PlanOf(value.GetType())(value, copy);
                return copy;
        }
    }
}
