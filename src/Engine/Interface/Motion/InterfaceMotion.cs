/*
 * Keeps enabled IMoves components in one list for each MotionTurn and steps the lists in that
 * order. Components join when enabled and leave when disabled, even in mid-step. Step therefore
 * works on lists that change under it.
 */
namespace Kazro.Engine;

/// <summary>A component that the kit moves by itself, on unscaled time.</summary>
interface IMoves
{
    MotionTurn Turn { get; }
    void Step(float seconds);
}

/// <summary>
/// The order of values is the order of stepping: a clip writes after a tween, so it wins where both
/// set the same value.
/// </summary>
enum MotionTurn { Scroll, Spring, Tween, Clip, Cursor, Count }

/// <summary>Takes in touches and keys, then moves what the interface kit moves by itself, before any component's step.</summary>
static class InterfaceMotion
{
    static readonly List<Component?>[] Moving = new List<Component?>[(int)MotionTurn.Count];

    static InterfaceMotion()
    {
        for (int i = 0; i < Moving.Length; i++) Moving[i] = [];
    }

    public static void Add<T>(T component) where T : Component, IMoves => Moving[(int)component.Turn].Add(component);

    public static void Remove<T>(T component) where T : Component, IMoves
    {
        List<Component?> list = Moving[(int)component.Turn];
        int at = list.IndexOf(component);
        // A hole keeps the indexes steady, so a component that switches itself off during Step
        // makes no other miss its turn.
        if (at >= 0) list[at] = null;
    }

    public static void Step(float seconds)
    {
        InterfaceMeasure.Refresh();
        Touches.Step();
        Selection.Step(seconds);
        foreach (List<Component?> list in Moving)
        {
            // Taken before the loop: what joins this list meanwhile first moves in the next step.
            int count = list.Count;
            bool hasHoles = false;
            for (int i = 0; i < count; i++)
            {
                if (list[i] is not { } component) { hasHoles = true; continue; }
                try { ((IMoves)component).Step(seconds); }
                catch (Exception e) { component.LogFailure("motion", e); }
            }
            if (hasHoles) list.RemoveAll(static c => c is null);
        }
    }

    public static void Forget()
    {
        foreach (List<Component?> list in Moving) list.Clear();
    }
}
