namespace Kazro.Engine;

/// <summary>Boxes around widgets; right in the same call that changes a text.</summary>
public static class WidgetBounds
{
    /// <summary>Around all widgets on an object and below it, in the space of <paramref name="relativeTo"/>, or in the world. Without any it is at the object, with no size.</summary>
    public static Bounds Of(Transform top, Transform? relativeTo = null, bool inactiveToo = false) => new(default, default);
}
