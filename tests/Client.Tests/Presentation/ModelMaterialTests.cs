namespace Kazro.Client.Tests.Presentation;

public class ModelMaterialTests : IDisposable
{
    static readonly Color Authored = new(0.8f, 0.6f, 0.4f);

    readonly CommonModel _model;
    readonly MeshRenderer _body, _low;

    public ModelMaterialTests()
    {
        GameLoop.Start(new HeadlessPlatform());
        SceneObject template = SceneObject.Detached("hero");
        SceneObject look = SceneObject.Detached("look");
        look.Transform.SetParent(template.Transform, false);
        Add(look, "body");
        var data = new CommonModel.CharacterRendererAux { matName = "skin", colorNames = ["_Color"], colors = [Authored] };
        template.AddComponent<CommonModel>().rendererAuxData = [data];
        _model = Objects.Copy(template).GetComponent<CommonModel>()!;
        _body = _model.GetComponentBelow<MeshRenderer>()!;

        Add(look, "!low");
        _low = Objects.Copy(template).GetComponentsBelow<MeshRenderer>()[1];
    }

    static void Add(SceneObject parent, string name)
    {
        SceneObject o = SceneObject.Detached(name);
        o.Transform.SetParent(parent.Transform, false);
        var renderer = o.AddComponent<MeshRenderer>();
        renderer.Mesh = new MeshBuilder().Box(1, 1, 1).Build();
        renderer.Materials.Add(new Material("World/Character") { Name = "skin", Color = Authored });
    }

    public void Dispose() => GameLoop.Shutdown();

    Material Skin => _body.Materials[0];

    [Theory]
    [InlineData("TintColor _Color #FF0000;TintColor _Color #808080", 0.4f, 0, 0, 1)]
    [InlineData("ChangeAlpha _Color 0.5", 0.8f, 0.6f, 0.4f, 0.5f)]
    [InlineData("ChangeAlpha * 0.8;ChangeAlpha * 0.5", 0.8f, 0.6f, 0.4f, 0.4f)]
    [InlineData("BlendColor _Color #00000080", 0.4f, 0.3f, 0.2f, 1)]
    [InlineData("TintColor _Color #FF0000;ChangeAlpha * 0.5", 0.8f, 0, 0, 0.5f)]
    public void ModifiersCombineAndLeaveNoTrace(string modifiers, float r, float g, float b, float a)
    {
        int queue = Skin.RenderQueue;
        CommonModel.MatModifier?[] handles = Array.ConvertAll(modifiers.Split(';'), _model.AddMatModifier);
        GameLoop.RunFrame();
        Color shown = Skin.Color;
        Assert.Equal([r, g, b, a], new[] { shown.R, shown.G, shown.B, shown.A }, (x, y) => MathF.Abs(x - y) < 0.005f);
        Assert.Equal(a < 0.9f ? queue + 50 : queue, Skin.RenderQueue);

        foreach (CommonModel.MatModifier? handle in handles) _model.RemoveMatModifier(handle!);
        GameLoop.RunFrame();
        Assert.Equal((Authored, queue), (Skin.Color, Skin.RenderQueue));
    }

    [Fact]
    public void OffsetsAddUpAndGoBackToTheStart()
    {
        Skin.SetFloat("_OutlineWidth", 1.7f);
        CommonModel.MatModifier first = _model.AddMatModifier("AddValue _OutlineWidth 0.25")!;
        CommonModel.MatModifier second = _model.AddMatModifier("AddValue _OutlineWidth 0.25")!;
        GameLoop.RunFrame();
        Assert.Equal(2.2f, Skin.GetFloat("_OutlineWidth"), 5);
        _model.RemoveMatModifier(first);
        _model.RemoveMatModifier(second);
        GameLoop.RunFrame();
        Assert.Equal(1.7f, Skin.GetFloat("_OutlineWidth"));
    }

    [Theory]
    [InlineData("TintColor _Color")]
    [InlineData("TintColor _Color nocolor")]
    [InlineData("ChangeAlpha  _Color 0.5")]
    [InlineData("ChangeAlpha _Color half")]
    [InlineData("Paint _Color #ffffff")]
    public void MalformedModifiersAreRefused(string text) => Assert.Null(_model.AddMatModifier(text));

    [Fact]
    public void MirrorsDrawTheLowModelOnlyWhileTheRealOneIsSeen()
    {
        CommonModel model = _low.GetComponentAbove<CommonModel>()!;
        var found = new List<Renderer>();
        model.QueryLowModelRenderer(found);
        Assert.Empty(found);

        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0, 0, -5);
        GameLoop.RunFrame();
        model.QueryLowModelRenderer(found);
        Assert.Equal([_low], found);
    }
}
