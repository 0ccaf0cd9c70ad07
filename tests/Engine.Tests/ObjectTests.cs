/*
 * Pins down the life of scene objects and components: the order of callbacks, copying,
 * destruction, lookup, scene loads and messages. The constructor empties the shared call list and
 * starts a headless loop, which Dispose shuts down again. Recorder components write their
 * callbacks into that list while a test switches objects and runs frames by hand, and Expect
 * compares the list and empties it for the next stage.
 */
using Xunit;

namespace Kazro.Engine.Tests;

public class ObjectTests : IDisposable
{
    /// <summary>
    /// Static so that recorders which the engine creates while copying can reach it too; it
    /// therefore outlives a test and has to be cleared before each one.
    /// </summary>
    static readonly List<string> Calls = [];

    public ObjectTests()
    {
        Calls.Clear();
        GameLoop.Start(new HeadlessPlatform());
    }

    public void Dispose() => GameLoop.Shutdown();

    class Recorder : Component
    {
        public string Id = "";
        public SceneObject? Reference;
        public List<int> Numbers = [];
        protected override void OnCreated() => Calls.Add($"{Object.Name} created");
        protected override void OnEnabled() => Calls.Add($"{Object.Name} enabled");
        protected override void OnDisabled() => Calls.Add($"{Object.Name} disabled");
        protected override void OnStarted() => Calls.Add($"{Object.Name} started");
        /// <summary>
        /// Tells whether the component still counts as alive inside its own last callback, which
        /// the life test expects.
        /// </summary>
        protected override void OnDestroyed() => Calls.Add($"{Object.Name} destroyed {(this == null ? "dead" : "alive")}");
        protected override void Update() => Calls.Add($"{Object.Name} frame");
        protected override void LateUpdate() => Calls.Add($"{Object.Name} late");
    }

    static Recorder Make(string name, Transform? parent = null) => new SceneObject(name, parent).AddComponent<Recorder>();

    /// <summary>
    /// Compares the whole list in order and then empties it, so a call covers just what happened
    /// since the previous one. Without arguments it asserts that nothing was called.
    /// </summary>
    static void Expect(params string[] calls)
    {
        Assert.Equal(calls, Calls);
        Calls.Clear();
    }

    [Fact]
    public void CallbacksRunInTheirOrderThroughALife()
    {
        // Detached objects serve as templates: adding components and children to them must trigger
        // no callback, which the empty Expect confirms.
        SceneObject template = SceneObject.Detached("a");
        template.AddComponent<Recorder>();
        SceneObject below = SceneObject.Detached("b");
        below.AddComponent<Recorder>();
        below.Transform.SetParent(template.Transform, false);
        Expect();

        SceneObject copy = Objects.Copy(template);
        Assert.Equal("a(Clone)", copy.Name);
        copy.Name = "a";
        // The first two entries carry the clone's name because they were written during Copy,
        // before the rename. The parent is created and enabled before the child is created.
        Expect("a(Clone) created", "a(Clone) enabled", "b created", "b enabled");
        GameLoop.RunFrame();
        // Starting goes from child to parent, unlike the frame and late steps, which go from
        // parent to child.
        Expect("b started", "a started", "a frame", "b frame", "a late", "b late");

        copy.Active = false;
        Expect("a disabled", "b disabled");
        GameLoop.RunFrame();
        Expect();
        // Coming back on brings only the enabled callbacks; created and started belong to the
        // first time.
        copy.Active = true;
        Expect("a enabled", "b enabled");

        // Destroy waits for the end of the frame: the object is still alive after the call, gets
        // one more full frame, and is then disabled and destroyed.
        Objects.Destroy(copy);
        Assert.True(copy);
        GameLoop.RunFrame();
        Expect("a frame", "b frame", "a late", "b late", "a disabled", "b disabled", "a destroyed alive", "b destroyed alive");
        Assert.True(copy == null);
        Assert.False(copy);
        Assert.Null(copy.OrNull());
        // Through a plain object reference the overloaded comparison isn't chosen, so IsAlive has
        // to give the same answer by itself.
        Assert.False(((object?)copy).IsAlive());
    }

    class SwitchesOff : Component
    {
        protected override void OnCreated() => Object.Active = false;
    }

    [Fact]
    public void AnObjectSwitchedOffWhileCreatedLeavesTheRestUncreatedUntilItIsOnAgain()
    {
        SceneObject template = SceneObject.Detached("a");
        template.AddComponent<SwitchesOff>();
        template.AddComponent<Recorder>();
        // SwitchesOff comes first and turns the object off in the middle of its creation, so the
        // recorder behind it must stay silent until the object is active again.
        SceneObject copy = Objects.Copy(template);
        Expect();
        copy.Active = true;
        Expect("a(Clone) created", "a(Clone) enabled");
    }

    [Fact]
    public void ACopyPointsIntoItselfAndOwnsItsLists()
    {
        var outside = new SceneObject("outside");
        SceneObject template = SceneObject.Detached("a");
        var recorder = template.AddComponent<Recorder>();
        SceneObject child = SceneObject.Detached("child");
        child.Transform.SetParent(template.Transform, false);
        child.AddComponent<Recorder>().Reference = outside;
        recorder.Reference = child;
        recorder.Numbers.Add(7);
        recorder.Id = "x";

        // Copying a component brings its whole object along. A reference into the copied tree is
        // turned to the matching copy, one to the outside stays as it was, and the list is
        // duplicated, so adding 8 leaves the template with 7 alone.
        Recorder copy = Objects.Copy(recorder);
        Assert.Same(copy.Transform.Children[0].Object, copy.Reference);
        Assert.Same(outside, copy.Reference!.GetComponent<Recorder>()!.Reference);
        copy.Numbers.Add(8);
        Assert.Equal([7], recorder.Numbers);
        Assert.Equal("x", copy.Id);
    }

    class Throws : Component
    {
        protected override void Update()
        {
            // Switching off before throwing makes the failure come from an object that is already
            // inactive when it is reported.
            Object.Active = false;
            throw new InvalidOperationException("broken on purpose");
        }
    }

    [Fact]
    public void AFailingStepEndsOnlyItselfAndIsToldOfEvenByWhoIsOffByThen()
    {
        Make("a");
        new SceneObject("bad").AddComponent<Throws>();
        Make("c");
        // Object c was made after the failing one, so its frame entry shows that the loop carries
        // on past the exception.
        GameLoop.RunFrame();
        Assert.Contains("a frame", Calls);
        Assert.Contains("c frame", Calls);
        Assert.Contains("bad: Throws, frame step: System.InvalidOperationException: broken on purpose",
            Assert.Single(Errors.Take()));
    }

    [Fact]
    public void StepsKeepTheOrderOfCreationWhateverIsSwitched()
    {
        Recorder[] all = [Make("0"), Make("1"), Make("2"), Make("3")];
        GameLoop.RunFrame();
        // One is switched off by component and one by object, as both ways must give the step its
        // old place back. The list is cleared afterwards because switching adds entries of its
        // own.
        all[1].IsOn = false;
        all[0].Object.Active = false;
        GameLoop.RunFrame();
        all[1].IsOn = true;
        all[0].Object.Active = true;
        Calls.Clear();
        GameLoop.RunFrame();
        Assert.Equal(["0 frame", "1 frame", "2 frame", "3 frame"], Calls.Where(c => c.EndsWith("frame")));
    }

    abstract class Shape : Component;
    class Box : Shape;
    class Ball : Shape;

    [Fact]
    public void FindFirstSeesActiveComponentsByAnyBaseTypeAlsoWhenOff()
    {
        Box box = new SceneObject("box").AddComponent<Box>();
        Ball ball = new SceneObject("ball").AddComponent<Ball>();
        // The box was created first and wins the search by base type. A component that is off is
        // still found, but one on an inactive object isn't.
        Assert.Same(box, Objects.FindFirst<Shape>());
        Assert.Same(ball, Objects.FindFirst<Ball>());
        box.IsOn = false;
        Assert.Same(box, Objects.FindFirst<Shape>());
        box.Object.Active = false;
        Assert.Same(ball, Objects.FindFirst<Shape>());
        Objects.DestroyNow(ball.Object);
        Assert.Null(Objects.FindFirst<Shape>());
        box.Object.Active = true;
        Assert.Same(box, Objects.FindFirst<Shape>());
    }

    [Fact]
    public void ALoadReplacesTheWorldButNotWhatSurvives()
    {
        Recorder kept = Make("kept"), lost = Make("lost");
        Scenes.LoadEmpty("first");
        Assert.True(kept);
        // Until now neither object belonged to a loaded scene, so both outlived the first load.
        // Moving lost into first ties it to that scene: the additive load spares it, and the
        // third, which replaces first and second, ends it.
        Scenes.MoveRoot(lost.Object, Scenes.Find("first")!);
        Scenes.LoadEmpty("second", SceneMode.Additive);
        Assert.True(lost);
        Scenes.LoadEmpty("third");
        Assert.False(lost);
        Assert.True(kept);
        Assert.Null(Scenes.Find("second"));
    }

    [Fact]
    public void MessagesReachMethodsByNameWithOrWithoutAnArgument()
    {
        Receiver receiver = new SceneObject("r").AddComponent<Receiver>();
        receiver.Object.SendMessage("Message_Set", "x");
        // The argument is dropped for a method that takes none, private methods are reached as
        // well, and an unknown name passes without an error. Hence x from the first call and the
        // exclamation mark from the second.
        receiver.Object.SendMessage("Message_Plain", "ignored");
        receiver.Object.SendMessage("Message_Missing");
        Assert.Equal("x!", receiver.Got);
    }

    class Receiver : Component
    {
        public string Got = "";
        public void Message_Set(string text) => Got += text;
        void Message_Plain() => Got += "!";
    }
}
