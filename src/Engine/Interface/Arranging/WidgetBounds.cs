using System.Numerics;

namespace Kazro.Engine;

/// <summary>Boxes around widgets; right in the same call that changes a text.</summary>
public static class WidgetBounds
{
    /// <summary>
    /// Around all active widgets on an object and below it, in the space of <paramref name="relativeTo"/>, or in the world.
    /// Without any widget it lies at the object and has no size.
    /// </summary>
    public static Bounds Of(Transform top, Transform? relativeTo = null)
    {
        Matrix4x4 place = Matrix4x4.Identity;
        if (relativeTo is null) place = top.World;
        else if (!ReferenceEquals(relativeTo, top) && Matrix4x4.Invert(relativeTo.World, out Matrix4x4 inverse))
            place = top.World * inverse;
        Bounds bounds = Bounds.Empty;
        Add(top, place, ref bounds);
        return bounds.IsEmpty ? new Bounds(place.Translation, place.Translation) : bounds;
    }

    static void Add(Transform at, in Matrix4x4 place, ref Bounds bounds)
    {
        foreach (Component component in at.Object.ComponentList)
        {
            if (component is not Widget widget || !widget.IsOn) continue;
            Rect rect = widget.LocalRect;
            bounds = bounds.With(new Bounds(new Vector3(rect.X, rect.Y, 0),
                new Vector3(rect.Right, rect.Top, 0)).Transformed(place));
        }
        foreach (Transform child in at.ChildList)
            if (child.Object.Active) Add(child, child.Local * place, ref bounds);
    }
}
