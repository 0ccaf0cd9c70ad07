namespace Kazro.Engine;

/// <summary>Knows which running components take which step of the frame.</summary>
static class Steps
{
    static readonly StepList<FrameStep> Frame = new();
    static readonly StepList<LateStep> Late = new();
    static readonly StepList<FixedStep> Fixed = new();
    static readonly List<Component> ToStart = [];
    static readonly List<(int Depth, Component Component)> Starting = [];

    public static void Add(Component component)
    {
        if (!component.Type.HasSteps) { component.IsStarted = true; return; }
        if (!component.IsStarted) ToStart.Add(component);
        if (component.Type.HasUpdate) Frame.Add(component);
        if (component.Type.HasLate) Late.Add(component);
        if (component.Type.HasFixed) Fixed.Add(component);
    }

    public static void Remove(Component component)
    {
        if (!component.Type.HasSteps) return;
        Frame.Remove(component);
        Late.Remove(component);
        Fixed.Remove(component);
    }

    /// <summary>
    /// Children before parents, else in order of creation. Those that appear meanwhile are started in the same call.
    /// </summary>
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
            Starting.Sort(static (a, b) => a.Depth != b.Depth
                ? b.Depth.CompareTo(a.Depth)
                : a.Component.Sequence.CompareTo(b.Component.Sequence));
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

    struct FrameStep : IStep
    {
        public static string Name => "frame step";
        public static void Take(Component component) => component.StepFrame();
        public static ref int SlotOf(Component component) => ref component.UpdateSlot;
    }

    struct LateStep : IStep
    {
        public static string Name => "late step";
        public static void Take(Component component) => component.StepLate();
        public static ref int SlotOf(Component component) => ref component.LateSlot;
    }

    struct FixedStep : IStep
    {
        public static string Name => "fixed step";
        public static void Take(Component component) => component.StepFixed();
        public static ref int SlotOf(Component component) => ref component.FixedSlot;
    }
}
