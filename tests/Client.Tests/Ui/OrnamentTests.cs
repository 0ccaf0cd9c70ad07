namespace Kazro.Client.Tests.Ui;

/// <summary>Small parts that layouts put on their widgets.</summary>
public sealed class OrnamentTests : IDisposable
{
    readonly ScreenStage _stage = new();
    readonly Transform _root = SceneSingleton<UIMgr>.Get()!.Transform;

    public void Dispose() => _stage.Dispose();

    T Make<T>(string name = "part", Transform? parent = null) where T : Component, new() =>
        new SceneObject(name, parent ?? _root).AddComponent<T>();

    [Theory]
    [InlineData(7.6f, 14)]
    [InlineData(0, 30)]
    public void A_background_is_as_wide_as_its_text_needs(float aside, int more)
    {
        UIBgAutoSize fit = Make<UIBgAutoSize>();
        fit.uiLabel_text = Make<Label>();
        fit.uiSprite_bg = Make<Sprite>();
        fit.uiLabel_text.Text = "a text of some length";
        fit.uiSprite_bg.Transform.LocalPosition = new Vector3(aside, 0, 0);
        fit.refresh();
        Assert.Equal(fit.uiLabel_text.Width + more, fit.uiSprite_bg.Width, 0.01f);
    }

    [Fact]
    public void A_list_looks_like_a_wheel()
    {
        UICtrl_circleScrollSimu wheel = Make<UICtrl_circleScrollSimu>();
        wheel.uiPanel_scroll = Make<Panel>();
        wheel.uiTrans_addTo = Make<Widget>("items").Transform;
        Sprite[] items = [.. Enumerable.Range(0, 5).Select(i => Make<Sprite>($"{i}", wheel.uiTrans_addTo))];
        for (int i = 0; i < items.Length; i++) items[i].Transform.LocalPosition = new Vector3((i - 2) * 82, 0, 0);
        wheel.Init();
        _stage.Frames();
        Assert.Equal(2, wheel.CenterIdx);
        Assert.Equal([18, 24, 30, 24, 18], items.Select(static item => item.Depth));
        Assert.Equal([0.85f, 0.925f, 1, 0.925f, 0.85f], items.Select(static item => MathF.Round(item.Transform.LocalScale.X, 4)));
    }

    [Fact, Logs("不存在的状态")]
    public void A_look_shows_what_it_says_where_it_says_and_hides_the_rest()
    {
        Transform frame = Make<Widget>("frame").Transform;
        Transform moved = Make<Widget>("moved", frame).Transform;
        Transform other = Make<Widget>("other", frame).Transform;
        BoxCollider touch = Make<BoxCollider>("touch", frame);
        Panel view = Make<Panel>("view", frame);
        UIStateController looks = Make<UIStateController>();
        moved.LocalPosition = new Vector3(5, 6, 0);
        touch.Size = new Vector3(40, 20, 1);
        view.ClipRegion = new Vector4(1, 2, 30, 40);
        looks.states =
        [
            new() { name = "one", transforms = [new() { transform = moved, enable = true }],
            colliders = [new() { collider = touch, enable = true }],
                panels = [new() { panel = view, enable = true }] },
            new()
            {
                name = "two",
                nodes = [new() { node = other, enable = true }, new()],
                transforms = [new() { transform = moved, enable = false }],
            },
        ];
        Vector3 place = moved.Position;

        looks.SetState("two");
        Assert.Equal((false, true, false, false),
            (moved.Object.Active, other.Object.Active, touch.Object.Active, view.Object.Active));
        frame.LocalPosition = new Vector3(100, 0, 0);
        touch.Size = Vector3.One;
        view.ClipRegion = default;
        looks.SetState("one");
        Assert.Equal((true, false, true, true),
            (moved.Object.Active, other.Object.Active, touch.Object.Active, view.Object.Active));
        Assert.Equal(0, Vector3.Distance(place, moved.Position), 0.0001f);
        Assert.Equal((new Vector3(40, 20, 1), new Vector4(1, 2, 30, 40)), (touch.Size, view.ClipRegion));
        looks.SetState("three");
        Assert.Equal("one", looks.currentStateName);
    }

    [Theory]
    [InlineData(1920, 1080, 2164, 1217)]
    [InlineData(3000, 1000, 3252, 1084)]
    public void A_picture_covers_the_screen_and_keeps_its_shape(int width, int height, float wide, float high)
    {
        _stage.Platform.Size = new Vector2(2160, 1080);
        _stage.Frames(3);
        SceneObject place = new("picture", _root) { Active = false };
        TextureWidget picture = place.AddComponent<TextureWidget>();
        picture.Texture = new Texture(width, height);
        place.AddComponent<ImageFullScreen>().KeepRatio = true;
        place.Active = true;
        Assert.Equal((wide, high), (picture.Width, picture.Height));
    }

    [Fact]
    public void Fills_and_fades_go_with_their_time()
    {
        SceneObject place = new("line", _root) { Active = false };
        Sprite line = place.AddComponent<Sprite>();
        line.FillAmount = 0.2f;
        SpringLine spring = place.AddComponent<SpringLine>();
        spring.To = 0.6f;
        spring.MaxOffset = 0.1f;
        spring.CircleTime = 0.2f;
        place.Active = true;
        List<float> fills = [];
        for (int i = 0; i < 100; i++)
        {
            _stage.Frames();
            fills.Add(line.FillAmount);
        }
        Assert.InRange(fills.Min(), 0.1f, 0.3f);
        Assert.InRange(fills.Max(), 0.5f, 0.7f);

        MeshRenderer plane = Make<MeshRenderer>("plane");
        plane.Materials.Add(new Material("World/Lit") { Color = Color.White });
        TweenMatAlpha.Begin(plane.Object, 0.5f, 0);
        _stage.Seconds(0.7);
        Assert.Equal(0, plane.OwnMaterials()[0].Color.A, 0.01f);
        TweenMatAlpha.Begin(plane.Object, 0, 1);
        Assert.Equal(1, plane.OwnMaterials()[0].Color.A, 0.01f);
    }

    [Fact]
    public void An_empty_field_says_what_belongs_there()
    {
        SceneObject place = new("field", _root) { Active = false };
        InputField field = place.AddComponent<InputField>();
        field.Label = Make<Label>("text", place.Transform);
        UIInputPlaceholder hint = place.AddComponent<UIInputPlaceholder>();
        hint.Placeholder = new SceneObject("hint", _root);
        place.Active = true;
        Assert.True(hint.Placeholder.Active);
        field.Value = "Mika";
        _stage.Frames();
        Assert.False(hint.Placeholder.Active);
        field.Value = "";
        _stage.Frames();
        Assert.True(hint.Placeholder.Active);
    }

    [Fact]
    public void A_billboard_fades_from_picture_to_picture()
    {
        SceneObject place = new("board", _root) { Active = false };
        UICtrl_TextureBillboard board = place.AddComponent<UICtrl_TextureBillboard>();
        board.uiTexture_front = Make<TextureWidget>("front", place.Transform);
        board.uiTexture_back = Make<TextureWidget>("back", place.Transform);
        board.TimePin = 0.4f;
        board.TimeEase = 0.4f;
        place.Active = true;
        Texture now = new(4, 4), next = new(4, 4);
        board.uiTexture_front.Texture = now;
        board.uiTexture_back.Texture = next;
        bool bothSeen = false;
        for (int i = 0; i < 200 && board.uiTexture_front.Texture != next; i++)
        {
            _stage.Frames();
            Assert.Equal(1, board.uiTexture_front.Alpha + board.uiTexture_back.Alpha, 0.001f);
            bothSeen |= board.uiTexture_front.Alpha is > 0.3f and < 0.7f;
        }
        Assert.True(bothSeen);
        Assert.Same(next, board.uiTexture_front.Texture);
        Assert.Equal(1, board.uiTexture_front.Alpha);
    }

    [Theory]
    [InlineData(false, false, 30, 40)]
    [InlineData(true, false, 330, 220)]
    [InlineData(false, true, 10, 40)]
    public void A_sign_in_the_world_turns_to_the_camera(bool away, bool onlyAround, float pitch, float yaw)
    {
        new SceneObject("worlds").AddComponent<WorldSceneMgr>();
        new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>().Transform.EulerAngles = new Vector3(30, 40, 0);
        BillBoardFace sign = new SceneObject("sign").AddComponent<BillBoardFace>();
        sign.Revert = away;
        sign.OnlyChangeY = onlyAround;
        sign.Transform.EulerAngles = new Vector3(10, 0, 0);
        _stage.Frames(2);
        Assert.Equal((pitch, yaw), (MathF.Round(sign.Transform.EulerAngles.X), MathF.Round(sign.Transform.EulerAngles.Y)));
    }
}
