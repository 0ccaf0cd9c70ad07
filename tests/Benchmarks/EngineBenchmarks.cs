/*
 * Times the update step of 10,000 components against virtual calls on plain objects, and
 * Objects.FindFirst against a dictionary look-up. Run makes Walkers and Lamps by turns and builds
 * the plain array in the same pattern, so both sides do the same additions in the same mix of
 * types. One frame runs before anything is measured.
 */
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>The frame steps of many components, and finding a component by its type.</summary>
public static class EngineBenchmarks
{
    const int Count = 10_000, Frames = 50, LookUps = 100_000;

    sealed class Walker : Component
    {
        public float Way, Speed = 0.5f;
        protected override void Update() => Way += Speed;
    }

    sealed class Lamp : Component
    {
        public float Light, Glow = 0.25f;
        protected override void Update() => Light += Glow;
    }

    sealed class Single : Component;

    /// <summary>
    /// The abstract base makes the bare loop pay for a virtual call on changing types rather than
    /// for an inlined addition.
    /// </summary>
    abstract class Plain
    {
        public abstract void Update();
    }

    sealed class PlainWalker : Plain
    {
        public float Way, Speed = 0.5f;
        public override void Update() => Way += Speed;
    }

    sealed class PlainLamp : Plain
    {
        public float Light, Glow = 0.25f;
        public override void Update() => Light += Glow;
    }

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        var plain = new Plain[Count];
        for (int i = 0; i < Count; i++)
        {
            SceneObject place = new("Thing");
            if (i % 2 == 0) place.AddComponent<Walker>();
            else place.AddComponent<Lamp>();
            // Just one object, number 5,000, carries a Single, so a search through all objects
            // would have to pass half of them.
            if (i == Count / 2) place.AddComponent<Single>();
            plain[i] = i % 2 == 0 ? new PlainWalker() : new PlainLamp();
        }
        GameLoop.RunFrame();

        Ratio.Report("engine.steps", 2, () => Repeat(Frames, Steps.RunFrame), () => Repeat(Frames, () =>
        {
            foreach (Plain one in plain) one.Update();
        }));
        // Allocation is taken over the whole frame, while the time above covers only
        // Steps.RunFrame.
        Ratio.ReportAllocation("engine.steps.bytes", GameLoop.RunFrame);

        // The values merely stand for something found; only the cost of the look-up by type
        // counts.
        Dictionary<Type, object> known = new()
        {
            [typeof(Walker)] = plain[0],
            [typeof(Lamp)] = plain[1],
            [typeof(Single)] = plain[2],
        };
        Ratio.Report("engine.find", 5, () => Repeat(LookUps, () => _found = Objects.FindFirst<Single>()),
            () => Repeat(LookUps, () => _found = known[typeof(Single)]));
        GameLoop.Shutdown();
    }

    /// <summary>
    /// Both sides store their result here, so neither search can be dropped as unused.
    /// </summary>
    static object? _found;

    static void Repeat(int times, Action action)
    {
        for (int i = 0; i < times; i++) action();
    }
}
