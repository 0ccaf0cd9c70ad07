namespace Kazro.Engine;

/// <summary>Knows which running components take which step of the frame.</summary>
static class Steps
{
    static readonly StepList Frame = new("frame step", static c => c.StepFrame(), static c => c.UpdateSlot, static (c, s) => c.UpdateSlot = s);
    static readonly StepList Late = new("late step", static c => c.StepLate(), static c => c.LateSlot, static (c, s) => c.LateSlot = s);
    static readonly StepList Fixed = new("fixed step", static c => c.StepFixed(), static c => c.FixedSlot, static (c, s) => c.FixedSlot = s);
    static readonly List<Component> ToStart = [];
    static readonly List<(int Depth, Component Component)> Starting = [];

    public static void Add(Component component)
    {
        if (!component.IsStarted) ToStart.Add(component);
        if (component.Type.HasUpdate) Frame.Add(component);
        if (component.Type.HasLate) Late.Add(component);
        if (component.Type.HasFixed) Fixed.Add(component);
    }

    public static void Remove(Component component)
    {
        Frame.Remove(component);
        Late.Remove(component);
        Fixed.Remove(component);
    }

    /// <summary>Children before parents, else in order of creation. Those that appear meanwhile are started in the same call.</summary>
    public static void RunStarted()
    {
        while (ToStart.Count > 0)
        {
            foreach (Component component in ToStart)
            {
                if (!component.Type.HasStarted) { component.IsStarted = true; continue; }
                int depth = 0;
                for (Transform? t = component.Transform; t is not null; t = t.Parent) depth++;
                Starting.Add((depth, component));
            }
            ToStart.Clear();
            Starting.Sort(static (a, b) => a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Component.Sequence.CompareTo(b.Component.Sequence));
            foreach ((_, Component component) in Starting)
            {
                if (!component.IsRunning || component.IsStarted) continue;
                try { component.RunStarted(); }
                catch (Exception e) { component.LogFailure("started", e); }
            }
            Starting.Clear();
        }
    }

    public static void RunFrame() => Frame.Run();
    public static void RunLate() => Late.Run();
    public static void RunFixed() => Fixed.Run();
}
