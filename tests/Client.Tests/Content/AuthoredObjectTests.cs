/*
 * Checks how markup becomes scene objects: which attribute fills which field, how templates expand
 * into layouts, and how mistakes are reported. Everything and Screen are components made for this
 * purpose, and the markup names them like any class of the game. Each test writes its files into
 * an AuthoredContent and builds them; the successful ones then install the result and inspect the
 * loaded object or a copy. The faulty layouts stop at the build and are judged by its messages.
 */
namespace Kazro.Client.Tests;

public sealed class AuthoredObjectTests : IDisposable
{
    readonly AuthoredContent _content = new();

    public void Dispose() => _content.Dispose();

    public enum Kind { First, Second }

    [Flags]
    public enum Sides { None, Left = 1, Right = 2 }

    /// <summary>
    /// A plain record, not a component: it is written as a child element with a field attribute and
    /// can be nested through next.
    /// </summary>
    [Authored]
    public class Step
    {
        public Kind kind;
        public string[] texts = [];
        public SceneObject? button;
        public Step? next;
    }

    /// <summary>
    /// Written by its own element name, which puts the derived class into a field or list declared
    /// as Step.
    /// </summary>
    [Authored]
    public sealed class LongStep : Step { public float seconds; }

    /// <summary>One field of every kind that content can fill.</summary>
    public sealed class Everything : Component
    {
        public bool flag;
        public int number;
        public long large;
        public float part;
        public string text = "standard";
        public Kind kind;
        public Sides sides;
        public Vector2 flat;
        public Vector3 place;
        public Quaternion turn;
        public Color color;
        public Rect area;
        public int? maybe;
        /// <summary>
        /// Takes layer names and holds their combined mask, whereas startLayer takes one name and
        /// holds its index.
        /// </summary>
        public int cameraMask;
        public int startLayer;
        public Curve curve = new();
        public AssetPath file = new();
        public TextAsset? words;
        public SceneObject? template;
        public SceneObject? node;
        public Transform? transform;
        public Everything? other;
        /// <summary>
        /// The entry 7 shows both outcomes: a written list replaces it, and an unwritten one keeps
        /// it.
        /// </summary>
        public List<int> numbers = [7];
        public Vector3[] places = [];
        public SceneObject[] nodes = [];
        public List<Everything> others = [];
        public Step step = new();
        public List<Step> steps = [];
        public AuthoredEvent Click = new();
        public AuthoredEvent<bool> Press = new();
        /// <summary>
        /// Private members take part when marked. The markup calls this one hidden, without the
        /// underscore.
        /// </summary>
        [Authored] string _hidden = "";
        [Authored] public int Property { get; private set; }
        /// <summary>
        /// The value must be a key of the text table, so an unknown key fails the build although
        /// the field is a plain string.
        /// </summary>
        [Authored, Names("text")] public string Key { get; private set; } = "";
        [NotAuthored] public string runtime = "made";

        public string Hidden => _hidden;
        /// <summary>
        /// Records the calls for each object. Check runs on the template first and then on its copy
        /// and expects the same five entries, so the copy has to begin with an empty list.
        /// </summary>
        public readonly List<string> Calls = [];
        void CB_plain() => Calls.Add("plain");
        void CB_page(int page, Kind kind) => Calls.Add($"page {page} {kind}");
        void CB_press(bool down) => Calls.Add($"press {down}");
        void CB_show(SceneObject what) => Calls.Add($"show {what.Name}");
    }

    /// <summary>
    /// A bar separates list entries, but a single string such as a|b keeps it, and an Item can put
    /// one into a list entry. Names of nodes are paths from the component's own node, with a dot
    /// for that node itself; both a and b have a leaf, so b/leaf needs its first part. A field
    /// attribute ending in brackets appends to a list of the nearest class above that has it, which
    /// is how the inner Everything gets into the outer one's others.
    /// </summary>
    const string All = """
        <Node name="root" tag="MainCamera" layer="Terrain" pos="1,2,3" rot="0,90,0" scale="2">
          <Everything flag="true" number="-5" large="12345678901" part="0.25" text="a|b" kind="Second" sides="Left,Right"
              flat="1,2" place="1,2,3" turn="0,90,0" color="#FF000080" area="1,2,3,4" maybe="3" cameraMask="Terrain,Scene0" startLayer="Terrain"
              curve="line 0,0 2,10" file="words" words="words" template="/Prefab/other" node="b/leaf" transform="." other="b"
              numbers="1|2|3" places="1,2,3|4,5,6" click="CB_plain|CB_page(3,Second)|CB_show(b/leaf)" press="CB_press|CB_plain" hidden="h" property="9">
            <Record field="step" kind="Second" texts="x|y" button="a"/>
            <LongStep field="steps[]" seconds="2"><Record field="next" kind="Second"/></LongStep>
            <Record field="steps[]"><Item field="texts[]" value="with|bar"/></Record>
          </Everything>
          <Node name="a" field="nodes[]"><Node name="leaf"/></Node>
          <Node name="b" active="false" field="nodes[]">
            <Everything on="false" field="others[]"/>
            <Node name="leaf" layer="5"/>
          </Node>
        </Node>
        """;

    [Fact]
    public void EveryKindOfFieldArrivesInTheObjectAndInItsCopies()
    {
        _content.Write("prefabs/all.xml", All).Write("prefabs/other.xml", "<Node/>").Write("data/words.txt", "one\ntwo");
        Assert.True(_content.Build(), _content.Faults);
        _content.Install();

        SceneObject template = _content.Assets.Load<SceneObject>("Prefab/all")!;
        Check(template);
        SceneObject copy = Objects.Copy(template);
        // Check compares the name too, so the copy gets the one it expects.
        copy.Name = "root";
        Check(copy);
        // Records are copied deeply; a shared one would let a change in one copy show in all
        // others.
        Assert.NotSame(template.GetComponent<Everything>()!.steps[0], copy.GetComponent<Everything>()!.steps[0]);
    }

    /// <summary>
    /// Works for the template and the copy alike, because it compares references with nodes below
    /// the given root. A copy whose fields still pointed into the template would fail here.
    /// </summary>
    static void Check(SceneObject root)
    {
        Transform a = root.Transform.Children[0], b = root.Transform.Children[1];
        Assert.Equal(("root", "MainCamera", Layers.Find("Terrain")), (root.Name, root.Tag, root.Layer));
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(2)), (root.Transform.LocalPosition, root.Transform.LocalScale));
        Assert.Equal(90, root.Transform.LocalEulerAngles.Y, 3);
        // Nodes a and b take layer 16, Terrain, from the root, while the leaf below b keeps the 5
        // it was given.
        Assert.Equal((16, 16, 5, false), (a.Object.Layer, b.Object.Layer, b.Children[0].Object.Layer, b.Object.Active));

        Everything all = root.GetComponent<Everything>()!, other = b.Object.GetComponent<Everything>()!;
        Assert.False(other.IsOn);
        Assert.Equal((true, -5, 12345678901L, 0.25f, "a|b"), (all.flag, all.number, all.large, all.part, all.text));
        Assert.Equal((Kind.Second, Sides.Left | Sides.Right), (all.kind, all.sides));
        Assert.Equal((new Vector2(1, 2), new Vector3(1, 2, 3), new Rect(1, 2, 3, 4)), (all.flat, all.place, all.area));
        Assert.Equal(Rotations.FromEuler(0, 90, 0), all.turn);
        // The eight digits are red, green, blue and alpha in that order.
        Assert.Equal(0xFF000080, all.color.ToRgba());
        Assert.Equal((3, Layers.Mask("Terrain", "Scene0"), 16), (all.maybe, all.cameraMask, all.startLayer));
        // The line runs from 0 at time 0 to 10 at time 2, so its middle is 5.
        Assert.Equal(5, all.curve.Evaluate(1), 4);
        Assert.Equal("one\ntwo", all.file.Get<TextAsset>()!.Text);
        // Both ways of naming the file lead to one loaded asset and not to two equal ones.
        Assert.Same(all.words, all.file.Get<TextAsset>());
        Assert.Equal("other", all.template!.Name);
        Assert.Same(b.Children[0].Object, all.node);
        Assert.Same(root.Transform, all.transform);
        Assert.Same(other, all.other);
        Assert.Equal([1, 2, 3], all.numbers);
        Assert.Equal([new(1, 2, 3), new(4, 5, 6)], all.places);
        Assert.Equal([a.Object, b.Object], all.nodes);
        Assert.Equal([other], all.others);
        Assert.Equal(("h", 9, "made"), (all.Hidden, all.Property, all.runtime));
        Assert.Equal((Kind.Second, "x,y", a.Object), (all.step.kind, string.Join(',', all.step.texts), all.step.button));
        Assert.Equal((2f, Kind.Second), (((LongStep)all.steps[0]).seconds, all.steps[0].next!.kind));
        Assert.Equal(["with|bar"], all.steps[1].texts);
        // What nobody wrote stays as the constructor leaves it.
        Assert.Equal(("standard", "7"), (other.text, string.Join(',', other.numbers)));

        // Handlers run in the order written, with the arguments fixed in the markup; b/leaf
        // arrives as the node itself. The second event passes its own value to CB_press, and
        // CB_plain, which takes none, is called without it.
        all.Click.Invoke();
        all.Press.Invoke(true);
        Assert.Equal(["plain", "page 3 Second", "show leaf", "press True", "plain"], all.Calls);
    }

    /// <summary>
    /// Fields for nodes and components must be filled by the layout, or the build fails. The
    /// Optional mark exempts extra.
    /// </summary>
    public sealed class Screen : Component
    {
        public Label uiLabel_title = null!;
        public SceneObject[] uiArrObj_buttons = null!;
        [Optional] public SceneObject? extra;
        public bool HideJoyStick;
        public int Pressed = -1;
        public void CB_press(int which) => Pressed = which;
    }

    /// <summary>
    /// The attributes of Template are its parameters with their defaults, and braces insert them. A
    /// node whose if is empty is left out, so the default hint produces no label. The children of
    /// the node that uses the template go where Slot stands.
    /// </summary>
    const string Templates = """
        <Template name="Titled" title="" hint="">
          <Node name="frame">
            <Label name="title" text="{title}"/>
            <Label name="hint" text="{hint}" if="{hint}"/>
            <Node name="body"><Slot/></Node>
          </Node>
        </Template>
        """;

    [Fact]
    public void ALayoutIsMadeOfTemplatesAndFillsItsScreen()
    {
        // The template's frame takes the place of the node that uses it, and the label without a
        // name is called after its field. That gives the path frame/body/uiLabel_title. The button
        // is made three times with i from 0 to 2, in its name as well as in its click.
        _content.Write("templates/titled.xml", Templates).Write("texts/a.csv", "key,ja-jp\nUI_title,題").Write("layouts/UI_Test.xml", """
            <Layout class="Screen" HideJoyStick="true">
              <Node use="Titled" title="unused" pos="0,10">
                <Label text="@UI_title" field="uiLabel_title" size="300,40"/>
                <Button name="b{i}" repeat="3" field="uiArrObj_buttons[]" click="CB_press({i})" size="80,60"/>
              </Node>
            </Layout>
            """);
        Assert.True(_content.Build(), _content.Faults);
        _content.Install();

        var screen = Objects.Copy(_content.Assets.Load<SceneObject>("Prefab/UI/UI_Test")!).GetComponent<Screen>()!;
        Assert.True(screen.HideJoyStick);
        Assert.Equal(Layers.Find("MiddleUI"), screen.Object.Layer);
        Assert.Equal("frame/body/uiLabel_title", PathBelow(screen.uiLabel_title.Transform, screen.Transform));
        // The at sign marks a key of the text table, and the label keeps the key without it.
        Assert.Equal("UI_title", screen.uiLabel_title.Key);
        Assert.Null(screen.Transform.Find("frame/hint"));
        Assert.Equal(["b0", "b1", "b2"], screen.uiArrObj_buttons.Select(static button => button.Name));
        Assert.Single(screen.uiArrObj_buttons[2].GetComponentsBelow<HitBox>());
        // Pressing the third button must deliver 2, which shows that the index was put into each
        // copy's own handler.
        screen.uiArrObj_buttons[2].GetComponent<Button>()!.Click.Invoke();
        Assert.Equal(2, screen.Pressed);
    }

    /// <summary>
    /// Joins the names from just below root down to the node. The node must lie below root, since
    /// the walk upwards has no other end.
    /// </summary>
    static string PathBelow(Transform at, Transform root) =>
        at.Parent == root ? at.Object.Name : PathBelow(at.Parent!, root) + "/" + at.Object.Name;

    /// <summary>
    /// The line breaks put the faulty element on the line that the message must name, and the root
    /// is called UI_Bad after its file. For malformed XML in which a tag is not closed, just the
    /// line is compared and not the parser's wording. The last two cases give a bad value to a
    /// template and expect the line in the layout that passed it, not the one in the template that
    /// used it.
    /// </summary>
    [Theory]
    [InlineData("<Layout class='Screen'/>", "(1): nothing is given for Screen.uiLabel_title")]
    [InlineData("<Layout class='Skreen'/>", "(1): there is no component Skreen")]
    [InlineData("<Layout>\n<Node>\n<Everything colour='1'/></Node></Layout>", "(3): Everything has no field colour")]
    [InlineData("<Layout>\n<Label color='pink'/></Layout>", "(2): \"pink\" is no colour")]
    [InlineData("<Layout>\n<Everything click='CB_missing'/></Layout>", "(2): no class from here up has a method CB_missing")]
    [InlineData("<Layout>\n<Everything click='CB_page(a)'/></Layout>", "(2): CB_page(a): a is no Int32")]
    [InlineData("<Layout>\n<Everything click='CB_page(1)'/></Layout>", "(2): CB_page(1): nothing is given for Kind kind")]
    [InlineData("<Layout>\n<Node field='uiObj_none'/></Layout>", "(2): no class above has a field uiObj_none")]
    [InlineData("<Layout>\n<Everything node='x'/><Node name='x'/>\n<Node name='x'/></Layout>",
        "(2): x could be UI_Bad/x or UI_Bad/x")]
    [InlineData("<Layout>\n<Everything node='y'/></Layout>", "(2): there is no node y")]
    [InlineData("<Layout>\n<Label text='@UI_none'/></Layout>", "(2): there is no text UI_none")]
    [InlineData("<Layout>\n<Everything key='UI_none'/></Layout>", "(2): there is no text UI_none")]
    [InlineData("<Layout>\n<Everything words='none'/></Layout>", "(2): there is no asset none")]
    [InlineData("<Layout>\n<Node use='None'/></Layout>", "(2): there is no template None")]
    [InlineData("<Layout>\n<Frame/></Layout>", "(2): <Frame> is neither a kind of node nor a component")]
    [InlineData("<Layout>\n<Node></Layout>", "(2): ")]
    [InlineData("<Layout/>\n<Layout/>", "(2): There are multiple root elements")]
    [InlineData("<Layout>\n<Node use='Named' text='UI_none'/></Layout>", "(2): there is no text UI_none")]
    [InlineData("<Layout>\n<Node use='Named' color='pink'/></Layout>", "(2): \"pink\" is no colour")]
    public void AFaultyLayoutIsRefusedWithLineAndReason(string layout, string fault)
    {
        _content.Write("texts/a.csv", "key,ja-jp\nUI_title,題").Write("layouts/UI_Bad.xml", layout);
        if (layout.Contains("Named"))
        {
            _content.Write("templates/named.xml",
                "<Template name='Named' text='UI_title' color='#FFFFFF'><Node><Label text='@{text}' "
                    + "color='{color}'/></Node></Template>");
        }
        Assert.False(_content.Build());
        Assert.Contains("layouts/UI_Bad.xml" + fault, _content.Faults);
    }
}
