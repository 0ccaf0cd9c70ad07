using System.Xml.Linq;
using Xunit;

namespace Kazro.Engine.Tests;

public class TreeTests : IDisposable
{
    public TreeTests()
    {
        GameLoop.Start(new HeadlessPlatform());
        BehaviourTree.Time = 0;
    }

    public void Dispose()
    {
        BehaviourTree.Time = -1;
        GameLoop.Shutdown();
    }

    public enum Mood { Calm, Angry }

    public class Actor : TreeAgent
    {
        public List<string> Said = [];
        public int phase;
        int _hidden;
        public TreeStatus Walk = TreeStatus.Running;
        public void Say(string text, int times = 1) { for (int i = 0; i < times; i++) Said.Add(text); }
        public TreeStatus Go(List<int> places, Mood mood) { Said.Add($"go {string.Join('+', places)} {mood}"); return Walk; }
        public float Distance() => 3.5f;
        public bool IsReady() => phase > 0;
        public int _get_hidden() => _hidden;
        public void _set_hidden(int value) => _hidden = value;
        protected internal override float NextTreeRandom() => 0.6f;
    }

    static TreeSource Source(XElement e) =>
        new(e.Name.LocalName, 1, e.Attributes().Select(a => KeyValuePair.Create(a.Name.LocalName, a.Value)).ToList(),
            e.Elements().Select(Source).ToList());

    static Actor Start(string xml)
    {
        using var bytes = new MemoryStream();
        Source(XElement.Parse($"<Tree>{xml}</Tree>")).Write(new BinaryWriter(bytes));
        BehaviourTree.Open = name => name == "test" ? bytes.ToArray() : null;
        Actor actor = new SceneObject("actor").AddComponent<Actor>();
        Assert.True(actor.SetTree("test"));
        return actor;
    }

    [Fact]
    public void ASequenceResumesAtItsRunningChild()
    {
        Actor actor = Start("""<Say text="a"/><Go places="1|2" mood="Angry"/><Say text="b" times="2"/>""");
        Assert.Equal(TreeStatus.Running, actor.RunTree());
        Assert.Equal(TreeStatus.Running, actor.RunTree());
        actor.Walk = TreeStatus.Success;
        Assert.Equal(TreeStatus.Success, actor.RunTree());
        Assert.Equal(["a", "go 1+2 Angry", "go 1+2 Angry", "go 1+2 Angry", "b", "b"], actor.Said);
    }

    [Theory]
    [InlineData("""<Distance below="4" above="3"/><Say text="yes"/>""", "Success", "yes")]
    [InlineData("""<Distance below="3"/><Say text="no"/>""", "Failure", "")]
    [InlineData("""<Select><IsReady/><Not><IsReady/></Not></Select><Say text="yes"/>""", "Success", "yes")]
    [InlineData("""<Set phase="2" hidden="5"/><Set hidden="+$phase"/><Check number="hidden" equals="7"/><Say text="7"/>""", "Success", "7")]
    [InlineData("""<If><IsReady/><Say text="yes"/><Say text="no"/></If>""", "Success", "no")]
    [InlineData("""<Random><Say text="a"/><Say text="b" weight="3"/></Random>""", "Success", "b")]
    [InlineData("""<Together ends="first"><Go places="" mood="Calm"/><Say text="x"/></Together>""", "Success", "go  Calm,x")]
    [InlineData("""<Succeed><IsReady/></Succeed><Fail><Say text="x"/></Fail>""", "Failure", "x")]
    public void NodesAnswerAsTheyAreWritten(string xml, string status, string said)
    {
        Actor actor = Start(xml);
        Assert.Equal(status, actor.RunTree().ToString());
        Assert.Equal(said, string.Join(',', actor.Said));
    }

    [Fact]
    public void LoopsAndWaitsGoOnOverTicks()
    {
        Actor actor = Start("""<Loop times="2"><Say text="x"/></Loop><Wait seconds="1"/><Say text="end"/>""");
        Assert.Equal(TreeStatus.Running, actor.RunTree());
        Assert.Equal(TreeStatus.Running, actor.RunTree());
        BehaviourTree.Time = 999;
        Assert.Equal(TreeStatus.Running, actor.RunTree());
        BehaviourTree.Time = 1000;
        Assert.Equal(TreeStatus.Success, actor.RunTree());
        Assert.Equal(["x", "x", "end"], actor.Said);
    }

    [Theory]
    [InlineData("<Fly/>", "Actor has no method Fly")]
    [InlineData("""<Say/>""", "Say takes (String text, Int32 times), not ()")]
    [InlineData("""<Go places="1" mood="Sad"/>""", "\"Sad\" is no Mood")]
    [InlineData("""<Check number="age" equals="1"/>""", "Actor has no number age")]
    public void ATreeThatAsksForWhatItsAgentLacksIsRefused(string xml, string reason)
    {
        var fault = Assert.Throws<InvalidDataException>(
            () => BehaviourTree.Make(Source(XElement.Parse($"<Tree>{xml}</Tree>")), typeof(Actor)));
        Assert.Contains(reason, fault.Message);
    }
}
