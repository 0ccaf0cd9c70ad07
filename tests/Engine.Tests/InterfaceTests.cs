using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class InterfaceTests : IDisposable
{
    const int Layer = 8;

    readonly HeadlessPlatform _platform = new();
    readonly SceneObject _root, _screen;
    readonly List<string> _told = [];
    int _depth = 40;

    public InterfaceTests()
    {
        GameLoop.Start(_platform);
        _root = new SceneObject("UI") { Layer = Layer };
        _root.AddComponent<InterfaceRoot>();
        new SceneObject("Camera").Add(new Camera
        {
            IsOrthographic = true,
            OrthographicSize = 1,
            Near = -10,
            Far = 10,
            Depth = 50,
            LayerMask = 1 << Layer,
        });
        _screen = new SceneObject("Screen", _root.Transform);
        _screen.AddComponent<Panel>().Depth = _depth;
    }

    public void Dispose()
    {
        InterfaceMeasure.AlwaysBuilds = false;
        GameLoop.Shutdown();
    }

    T Add<T>(string name, Vector2 place, Vector2 size, SceneObject? parent = null) where T : Component, new()
    {
        var o = new SceneObject(name, (parent ?? _screen).Transform);
        o.Transform.LocalPosition = new Vector3(place, 0);
        o.AddComponent<Widget>().Size = size;
        if (typeof(T) == typeof(Widget)) return o.GetComponent<T>()!;
        return o.AddComponent<T>();
    }

    Button AddButton(string name, Vector2 place, SceneObject? parent = null)
    {
        Button button = Add<Button>(name, place, new Vector2(200, 80), parent);
        button.Click.Add(() => _told.Add($"{name} clicked"));
        return button;
    }

    static void Frame(int count = 1) { for (int i = 0; i < count; i++) GameLoop.RunFrame(); }

    // Interface units from the middle of the screen; the window has a pixel for each.
    static Vector2 Pixel(Vector2 units) => units + new Vector2(960, 540);

    static void Touch(TouchPhase phase, Vector2 units, int id = 0)
    {
        Input.PostTouch(id, phase, Pixel(units));
        Frame();
    }

    static void Tap(Vector2 units)
    {
        Touch(TouchPhase.Began, units);
        Touch(TouchPhase.Ended, units);
    }

    void Expect(params string[] told)
    {
        Assert.Equal(told, _told);
        _told.Clear();
    }

    /// <summary>A row as the game has them: a press without a drag between is a tap.</summary>
    class Row : Component, ITapHandler, IDragHandler
    {
        public List<string> Told = null!;
        bool _isPressed;

        public void OnPress(bool pressed)
        {
            if (!pressed && _isPressed) Told.Add($"{Object.Name} tapped");
            _isPressed = pressed;
        }

        public void OnDrag(Vector2 delta)
        {
            Assert.True(_isPressed || Told.Count == 0 || delta != default);
            if (MathF.Abs(delta.X) > 5 || MathF.Abs(delta.Y) > 5) _isPressed = false;
        }
    }

    ScrollView AddList(int rows)
    {
        var frame = new SceneObject("List", _screen.Transform);
        var view = new SceneObject("View", frame.Transform).AddComponent<ScrollView>();
        view.Panel.Clips = true;
        view.Panel.ClipRegion = new Vector4(0, 0, 600, 500);
        var grid = new SceneObject("Rows", view.Transform);
        grid.Transform.LocalPosition = new Vector3(-300, 250, 0);
        for (int i = 0; i < rows; i++)
        {
            Row row = Add<Row>($"row {i}", default, new Vector2(600, 90), grid);
            row.Object.AddComponent<HitBox>();
            row.Told = _told;
        }
        Grid placed = grid.AddComponent<Grid>();
        placed.Cell = new Vector2(600, 100);
        placed.Columns = 1;
        Frame(2);
        return view;
    }

    [Fact]
    public void ABarAppearsWhenTheContentOutgrowsItsView()
    {
        ScrollView view = AddList(0);
        Widget text = Add<Widget>("Text", default, new Vector2(600, 400), view.Object);
        Widget track = Add<Widget>("Bar", new Vector2(320, 0), new Vector2(12, 500));
        track.Object.AddComponent<HitBox>();
        ScrollBar bar = view.VerticalBar = track.Object.AddComponent<ScrollBar>();
        bar.Thumb = Add<Widget>("Thumb", default, new Vector2(8, 80), track.Object);
        Frame(2);
        Assert.Equal((false, 0f), (bar.Thumb.Object.Active, track.Alpha));

        // The margin above counts only once something is hidden below.
        text.Height = view.Panel.ViewSize.Y - 8;
        text.Transform.LocalPosition = new Vector3(0, -2, 0);
        Frame(2);
        Assert.False(bar.Thumb.Object.Active);

        text.Height = 1000;
        Frame(2);
        Assert.Equal((true, 1f), (bar.Thumb.Object.Active, track.Alpha));
    }

    [Fact]
    public void AChildThatAGridHasSkippedGetsItsPlaceWhenItComesOn()
    {
        Grid grid = AddList(3).GetComponentBelow<Grid>()!;
        Transform late = grid.Transform.Find("row 1")!, last = grid.Transform.Find("row 2")!;
        late.Object.Active = false;
        grid.Arrange();
        late.Object.Active = true;
        Frame();
        Assert.Equal((-150, -250), (late.LocalPosition.Y, last.LocalPosition.Y));
    }

    [Fact]
    public void APageKeyTurnsTheListOfWhatIsFramedAndAnArrowGoesOnFromWhatIsInSight()
    {
        ScrollView other = AddList(30), list = AddList(30);
        other.Transform.Parent!.LocalPosition = new Vector3(-400, 0, 0);
        list.Transform.Parent!.LocalPosition = new Vector3(400, 0, 0);
        Frame(2);
        Interface.Selected = list.Transform.Find("Rows/row 0")!.Object;
        Press(Key.Up);  // shows the frame
        Press(Key.PageDown);
        Assert.Equal((0, 400), (other.Position.Y, MathF.Round(list.Position.Y)));
        Press(Key.Down);
        Assert.Equal("row 4", Interface.Selected!.Name);
        Press(Key.PageDown);
        Press(Key.Enter);  // brings back what it presses
        Expect();
        Press(Key.Enter);
        Expect("row 4 tapped");

        // Half in sight, and the line above isn't there yet: the arrow doesn't leave the list.
        AddButton("above", new Vector2(400, 300));
        list.Transform.Find("Rows/row 3")!.Object.Active = false;
        list.MoveBy(new Vector2(0, -370));
        Press(Key.PageDown);
        Press(Key.Up);
        Assert.Equal("row 5", Interface.Selected!.Name);

        static void Press(Key key)
        {
            Input.PostKey(key, true);
            Frame();
            Input.PostKey(key, false);
            Frame(60);
        }
    }

    [Fact]
    public void AListThatIsDrawnToTwoPlacesComesToRestWhereItWasSentLast()
    {
        ScrollView list = AddList(30);
        Interface.Selected = AddButton("outside", new Vector2(-500, -240)).Object;
        Frame(2);
        Press(Key.F1);  // shows the frame
        Press(Key.PageDown);
        Press(Key.Right);  // into the list, to a row that is only half there yet
        Frame(60);
        Assert.Equal(400, list.Position.Y, 1f);

        Interface.Selected = list.Transform.Find("Rows/row 20")!.Object;
        Press(Key.Down);
        float before = list.Position.Y;
        Input.PostMouse(Pixel(default));
        Input.PostWheel(new Vector2(0, 1));
        Frame(60);
        Assert.Equal(before - list.WheelStep, list.Position.Y, 1f);

        static void Press(Key key)
        {
            Input.PostKey(key, true);
            Frame(2);
            Input.PostKey(key, false);
            Frame(2);
        }
    }

    [Fact]
    public void AListIsTappedDraggedFlungAndSpringsBack()
    {
        ScrollView view = AddList(30);
        Tap(new Vector2(0, 200));
        Expect("row 0 tapped");

        // Slower than 5 units a frame, but far: that scrolls and taps nothing.
        Touch(TouchPhase.Began, default);
        for (int y = 0; y <= 90; y += 3) Touch(TouchPhase.Moved, new Vector2(0, y));
        Assert.Equal(90, view.Position.Y);
        for (int i = 0; i < 10; i++) Touch(TouchPhase.Moved, new Vector2(0, 90));
        Touch(TouchPhase.Ended, new Vector2(0, 90));
        Expect();
        Frame(60);
        Assert.Equal(90, view.Position.Y);
        Tap(new Vector2(0, 200));
        Expect("row 1 tapped");

        // A throw goes on after the finger has left, and stops at the end of the list.
        Touch(TouchPhase.Began, new Vector2(0, -200));
        for (int y = -200; y < 200; y += 40) Touch(TouchPhase.Moved, new Vector2(0, y));
        Touch(TouchPhase.Ended, new Vector2(0, 200));
        float left = view.Position.Y;
        Frame(30);
        Assert.True(view.Position.Y > left + 200, $"{view.Position.Y} after {left}");
        view.MoveBy(new Vector2(0, 10000));
        view.Constrain(instant: false);
        Frame(120);
        Assert.Equal(2500, view.Position.Y, 10f);

        // Above the first row there is nothing: it comes back.
        view.ResetPosition();
        Touch(TouchPhase.Began, default);
        for (int y = 0; y >= -200; y -= 20) Touch(TouchPhase.Moved, new Vector2(0, y));
        Assert.True(view.Position.Y < -50);
        Touch(TouchPhase.Ended, new Vector2(0, -200));
        Frame(120);
        Assert.Equal(0, view.Position.Y);

        Input.PostMouse(Pixel(default));
        Frame();
        Input.PostWheel(new Vector2(0, -2));
        Frame(60);
        Assert.Equal(2 * view.WheelStep, view.Position.Y);
        Assert.Equal(-view.Position, view.Panel.ClipOffset);
    }

    [Fact]
    public void AFieldTakesTypingAndIsLeftBeforeTheClickThatLeavesIt()
    {
        InputField field = Add<InputField>("field", default, new Vector2(400, 64));
        var text = new SceneObject("text", field.Transform).AddComponent<Label>();
        field.Placeholder = "count";
        field.Change.Add(value =>
        {
            _told.Add(value);
            // Games shorten what was typed: that must not come back here.
            if (value.Length > 4) field.Value = value[..4];
        });
        field.Submit.Add(value => _told.Add($"submitted {value}"));
        AddButton("sell", new Vector2(0, 300));
        Frame(2);
        Assert.Equal("count", text.Text);

        Tap(default);
        Assert.True(Interface.IsTyping);
        Assert.NotNull(_platform.TypingField);
        Input.PostText("12");
        Input.PostText("3a");
        Frame();
        Expect("12", "123a");
        Input.PostKey(Key.Backspace, true);
        Input.PostKey(Key.Left, true);
        Input.PostKey(Key.Left, true, repeat: true);
        Input.PostText("x");
        Input.PostText("y");
        Expect("123", "1x23", "1xy23");
        Assert.Equal("1xy2", field.Value);
        Assert.Equal("1xy2", text.Text);

        // What is being composed shows, but isn't the value yet.
        Input.PostComposition("か", 1);
        Frame();
        Assert.Contains("か", text.Text);
        Assert.Equal("1xy2", field.Value);
        Input.PostComposition("", 0);

        Input.PostKey(Key.LeftControl, true);
        Input.PostKey(Key.A, true);
        Input.PostKey(Key.X, true);
        Assert.Equal("1xy2", _platform.Clipboard);
        Input.PostKey(Key.V, true);
        Input.PostKey(Key.V, true, repeat: true);
        Input.PostKey(Key.LeftControl, false);
        Expect("", "1xy2", "1xy21xy2");

        Tap(new Vector2(0, 300));
        Expect("submitted 1xy2", "sell clicked");
        Assert.False(Interface.IsTyping);
        Assert.Null(_platform.TypingField);

        Tap(default);
        Pad pad = new("pad");
        Pads.Attach(pad);
        Frame();
        Assert.True(Interface.IsTyping);
        pad.Post(PadButton.Down, true);  // who has no keyboard in hand gets out of it too
        Frame();
        Assert.False(Interface.IsTyping);
        pad.Post(PadButton.Down, false);

        // A click begins anew where it is still selected. The back key ends that, and is for nobody else.
        Tap(default);
        Assert.True(Interface.IsTyping);
        Input.PostKey(Key.Escape, true);
        Assert.False(Interface.IsTyping || Input.WasPressed(Key.Escape));
    }

    [Theory, InlineData(InputKind.Any, "かな", "かな"), InlineData(InputKind.WholeNumber, "１２", "12")]
    public void AFieldKeepsWhatIsBeingComposedWhenItIsLeft(InputKind kind, string composed, string kept)
    {
        InputField field = Add<InputField>("field", default, new Vector2(400, 64));
        field.Kind = kind;
        field.Change.Add(_told.Add);
        field.Submit.Add(value => _told.Add($"submitted {value}"));
        AddButton("send", new Vector2(0, 300));
        Tap(default);
        Input.PostComposition(composed, 0);
        Tap(new Vector2(0, 300));
        Expect(kept, $"submitted {kept}", "send clicked");

        field.SetQuietly("");
        Tap(default);
        Assert.Equal("", Input.Composition);
        Input.PostComposition(composed, 0);
        Input.ReleaseAll();  // the window is left
        Expect(kept);

        // A field that is gone tells nobody of it.
        Input.PostComposition(composed, 0);
        field.Object.Active = false;
        Expect();
    }

    [Fact]
    public void TheTopmostThingThatCanBeSeenTakesTheTouch()
    {
        Button low = AddButton("low", default), high = AddButton("high", default);
        Tap(default);
        Expect("high clicked");
        low.GetComponent<Widget>()!.Depth = 1;
        Tap(default);
        Expect("low clicked");

        var front = new SceneObject("Front", _root.Transform);
        front.AddComponent<Panel>().Depth = 60;
        Button cover = AddButton("cover", default, front);
        Frame();
        Tap(default);
        Expect("cover clicked");

        // Off, hidden by its layer or clipped away, it lets touches through.
        cover.CanPress = false;
        Tap(default);
        Expect("low clicked");
        cover.CanPress = true;
        front.SetLayerOfTree(31);
        Tap(default);
        Expect("low clicked");
        front.SetLayerOfTree(Layer);
        front.GetComponent<Panel>()!.Clips = true;
        front.GetComponent<Panel>()!.ClipRegion = new Vector4(500, 0, 100, 100);
        Tap(default);
        Expect("low clicked");

        // Turned by a quarter, it reaches up and no longer to the side.
        high.Transform.LocalPosition = new Vector3(-600, 0, 0);
        high.Transform.LocalEulerAngles = new Vector3(0, 0, 90);
        Frame();
        Tap(new Vector2(-600, 90));
        Tap(new Vector2(-510, 0));
        Expect("high clicked");
    }

    [Fact]
    public void AThingOfAnotherScreenCanBeLiftedOverAnOverlayAndPutBack()
    {
        const int front = 29;
        new SceneObject("FrontCamera").Add(new Camera
        {
            IsOrthographic = true,
            OrthographicSize = 1,
            Near = -10,
            Far = 10,
            Depth = 70,
            LayerMask = 1 << front,
        });
        _screen.Transform.LocalPosition = new Vector3(0, 0, -40);
        Button target = AddButton("target", default);
        var overlay = new SceneObject("Overlay", _root.Transform) { Layer = front };
        overlay.Transform.LocalPosition = new Vector3(0, 0, -60);
        overlay.AddComponent<Panel>().Depth = 65;
        Add<HitBox>("cover", default, new Vector2(1920, 1080), overlay);
        Tap(default);
        Expect();

        Panel lifted = target.Object.AddComponent<Panel>();
        lifted.Depth = 85;
        target.Object.SetLayerOfTree(front);
        Tap(default);
        Expect("target clicked");

        Objects.DestroyNow(lifted);
        target.Object.SetLayerOfTree(Layer);
        Tap(default);
        Expect();
        overlay.Active = false;
        Tap(default);
        Expect("target clicked");
    }

    [Fact]
    public void ANumberIsTypedAnewWhereverItWasClickedAndALongOneIsCorrected()
    {
        InputField field = Add<InputField>("field", default, new Vector2(400, 64));
        new SceneObject("text", field.Transform).AddComponent<Label>();
        field.Kind = InputKind.WholeNumber;
        field.Value = "1";
        Frame();
        Tap(new Vector2(-100, 0));
        Tap(new Vector2(-100, 0));  // a double click
        Input.PostText("x");
        Assert.Equal("1", field.Value);
        Input.PostText("5");
        Assert.Equal("5", field.Value);
        Frame();
        Tap(new Vector2(-100, 0));
        Input.PostText("2");
        Assert.Equal("2", field.Value);
        Input.PostText("345");
        Tap(new Vector2(-100, 0));
        Input.PostText("1");
        Assert.Equal("12345", field.Value);
        Input.PostKey(Key.Enter, true);
        Tap(new Vector2(-100, 0));
        Input.PostText("3");
        Assert.Equal("3", field.Value);

        Input.PostKey(Key.Enter, true);
        Touch(TouchPhase.Began, new Vector2(100, 0));
        Input.PostText("4");  // the other hand is faster
        Touch(TouchPhase.Ended, new Vector2(100, 0));
        Assert.Equal("4", field.Value);
    }

    [Theory, InlineData(60, 1, "x"), InlineData(60, 60, "xab"), InlineData(3, 1, "x"), InlineData(3, 6, "xab")]
    public void AProposalIsTypedAnewAfterADoubleClickAndCorrectedAfterACalmSecondOne(int rate, int framesBetween, string then)
    {
        _platform.SecondsPerFrame = 1.0 / rate;
        InputField field = Add<InputField>("field", default, new Vector2(400, 64));
        new SceneObject("text", field.Transform).AddComponent<Label>();
        field.Value = "ab";
        field.IsProposal = true;
        Frame();
        Tap(new Vector2(-100, 0));
        Frame(framesBetween);
        Tap(new Vector2(-100, 0));
        Input.PostText("x");
        Assert.Equal(then, field.Value);
    }

    [Fact]
    public void AFieldThatGoesAmidTypingTakesNoMoreOfIt()
    {
        InputField field = Add<InputField>("field", default, new Vector2(400, 64));
        Frame();
        Tap(default);
        Input.PostText("a");
        field.Object.Active = false;
        Assert.Null(_platform.TypingField);
        Input.PostText("b");
        Assert.Equal("a", field.Value);

        // It can be typed into again when it is back.
        field.Object.Active = true;
        Frame();
        Tap(default);
        Input.PostText("c");
        Assert.Equal("ac", field.Value);
    }

    [Fact]
    public void ArrowKeysReachWhatCanBePressed()
    {
        AddButton("left", new Vector2(-300, 0));
        AddButton("right", new Vector2(300, 0));
        AddButton("below", new Vector2(300, -200)).CanPress = false;
        AddButton("far below", new Vector2(280, -400));
        InputField field = Add<InputField>("field", new Vector2(300, -300), new Vector2(200, 60));
        Frame();
        Press(Key.Right, Key.Enter, Key.Right, Key.Enter, Key.Down);
        Expect("left clicked", "right clicked");

        // A field that was only passed takes no typing; Enter begins and ends it.
        Input.PostText("a");
        Press(Key.Enter);
        Input.PostText("b");
        Press(Key.Enter);
        Input.PostText("c");
        Assert.Equal("b", field.Value);
        Press(Key.Down, Key.Enter);
        Expect("far below clicked");

        // A slider is moved along its length, also off its snap point, and left across it.
        Slider slider = Add<Slider>("slider", new Vector2(280, -480), new Vector2(400, 40));
        slider.SnapPoint = 0.25f;
        slider.Value = 0.2f;
        Frame();
        Press(Key.Down, Key.Right);
        Assert.True(slider.Value > 0.28f);
        Press(Key.Left, Key.Left, Key.Left, Key.Up, Key.Enter);
        Assert.True(slider.Value < 0.2f);
        Expect("far below clicked");
    }

    /// <summary>What a page holds in the order of reading, and which of it the first key or pad button finds.</summary>
    [Theory]
    [InlineData(3, FirstChoice.Kind.WayOut, FirstChoice.Kind.Content, FirstChoice.Kind.Main, FirstChoice.Kind.Next)]
    [InlineData(2, FirstChoice.Kind.WayOut, FirstChoice.Kind.Content, FirstChoice.Kind.Main, FirstChoice.Kind.Main)]
    [InlineData(1, FirstChoice.Kind.WayOut, FirstChoice.Kind.Content, null)]
    [InlineData(1, null, FirstChoice.Kind.WayOut)]
    [InlineData(-1, null, null)]
    public void The_content_says_what_is_framed_first(int framed, params FirstChoice.Kind?[] kinds)
    {
        Interface.Page = AddWindow();
        for (int i = 0; i < kinds.Length; i++) AddChoice($"{i}", new Vector2(300 * i - 600, 0), kinds[i], Interface.Page);
        Frame(2);
        Assert.Null(Interface.Selected);
        // The press that shows the frame presses nothing yet. Where there is none, it says "go on".
        Input.PostKey(Key.Enter, true);
        Frame();
        Assert.Equal(framed < 0, Interface.IsConfirmed);
        Input.PostKey(Key.Enter, false);
        Expect();
        Press(Key.Enter);
        Expect(framed < 0 ? [] : [$"{framed} clicked"]);
    }

    [Fact]
    public void A_key_presses_nothing_again_that_was_clicked_and_never_framed()
    {
        Interface.Page = _screen;
        AddButton("pay", default);
        Frame();
        Tap(default);
        Press(Key.Enter);
        Expect("pay clicked");
        Press(Key.Enter);
        Expect("pay clicked");
    }

    /// <summary>The stick is still pushed when the page asks whether to give up or to revive.</summary>
    Pad SteerUntilAPageComes(Vector2 stick)
    {
        var pad = new Pad("Pad");
        Pads.Attach(pad);
        Interface.KeysMoveSelection = false;
        pad.PostSticks(stick, default);
        pad.Post(PadButton.Action1, true);
        Frame();
        pad.Post(PadButton.Action1, false);
        SceneObject page = Interface.Page = AddWindow();
        AddChoice("give up", new Vector2(-300, 0), null, page);
        AddChoice("revive", new Vector2(300, 0), FirstChoice.Kind.Next, page);
        Interface.KeysMoveSelection = true;
        return pad;
    }

    [Fact]
    public void What_has_steered_a_character_moves_the_frame_only_once_it_was_let_go()
    {
        Pad pad = SteerUntilAPageComes(-Vector2.UnitX);
        Frame(90);
        Assert.Equal("revive", Interface.Selected?.Name);
        pad.PostSticks(default, default);
        Frame(30);
        Interface.DeafUntil = Clock.RealTime + 0.5;
        pad.PostSticks(-Vector2.UnitX, default);
        Frame(60);
        Assert.Equal("revive", Interface.Selected?.Name);
        pad.PostSticks(default, default);
        Frame();
        pad.PostSticks(-Vector2.UnitX, default);
        Frame();
        Assert.Equal("give up", Interface.Selected?.Name);
    }

    [Fact]
    public void Who_turns_while_a_page_appears_still_steers_and_a_stick_that_lies_pushed_keeps_no_arrow_from_it()
    {
        Pad pad = SteerUntilAPageComes(Vector2.UnitX);
        Interface.DeafUntil = Clock.RealTime + 0.5;
        pad.PostSticks(default, default);
        Frame(2);
        pad.PostSticks(-Vector2.UnitX, default);
        Frame(90);
        Assert.Equal("revive", Interface.Selected?.Name);
        pad.Post(PadButton.Left, true);
        Frame();
        Assert.Equal("give up", Interface.Selected?.Name);
    }

    [Fact]
    public void What_takes_no_press_yet_lights_up_under_the_mouse_once_it_does()
    {
        AddButton("button", default).Hover.Add(over => _told.Add($"{over}"));
        Interface.DeafUntil = Clock.RealTime + 0.5;
        Input.PostMouse(Pixel(default));
        Frame(2);
        Expect();
        Frame(60);
        Expect("True");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_frame_goes_to_what_comes_and_back_to_where_it_stood(bool byPad)
    {
        var pad = new Pad("Pad");
        Pads.Attach(pad);
        SceneObject list = Interface.Page = AddWindow();
        AddChoice("back", new Vector2(-800, 450), FirstChoice.Kind.WayOut, list);
        Frame();
        PressIt();
        // Only now the server has answered.
        AddChoice("tab", new Vector2(-600, 0), FirstChoice.Kind.Content, list);
        AddChoice("row", default, null, list);
        Frame(10);
        if (byPad) pad.PostSticks(new Vector2(0.7f, 0.6f), default);
        else Input.PostKey(Key.Right, true);
        Frame();
        pad.PostSticks(default, default);
        Input.PostKey(Key.Right, false);
        PressIt();
        Expect("row clicked");

        // The row brings what is to do next, then a page, and over that a question.
        SceneObject start = AddChoice("start", new Vector2(600, 0), FirstChoice.Kind.Next, list);
        Frame(2);
        PressIt();
        Expect("start clicked");
        SceneObject page = Interface.Page = AddWindow();
        AddChoice("inside", default, FirstChoice.Kind.Main, page);
        Frame(10);
        PressIt();
        SceneObject question = Interface.Page = AddWindow();
        AddChoice("yes", new Vector2(200, 0), FirstChoice.Kind.Main, question);
        AddChoice("no", new Vector2(-200, 0), FirstChoice.Kind.Next, question);
        Frame(2);
        PressIt();
        Expect("inside clicked", "no clicked");

        foreach ((SceneObject gone, string framed) in new[] { (question, "inside"), (page, "start"), (start, "row") })
        {
            Objects.Destroy(gone);
            Interface.Page = gone == question ? page : list;
            Frame(2);
            PressIt();
            Expect(framed + " clicked");
        }
        // A new world brings an interface of its own.
        new SceneObject("Controls").AddComponent<InterfaceRoot>();
        Frame(2);
        Assert.True(Objects.Find("SelectionFrame")!.GetComponent<Panel>()!.Order > list.GetComponent<Panel>()!.Order);

        void PressIt()
        {
            if (byPad) pad.Post(PadButton.Action1, true);
            else Input.PostKey(Key.Enter, true);
            Frame();
            pad.Post(PadButton.Action1, false);
            Input.PostKey(Key.Enter, false);
            Frame();
        }
    }

    [Fact]
    public void ArrowsDontLeadOutOfAWindowThatLiesOverAList()
    {
        AddList(30);
        AddButton("beside", new Vector2(600, 0));
        AddChoice("answer", default, FirstChoice.Kind.Next, AddWindow());
        Frame(2);
        Press(Key.Down, Key.Down, Key.Enter);
        Expect("answer clicked");
    }

    [Fact]
    public void ArrowsLeadOnRatherThanAsideOrOut()
    {
        // A click on the ground closes a page.
        Add<EventTrigger>("ground", default, new Vector2(1920, 1080)).Click.Add(() => _told.Add("closed"));
        AddButton("start", new Vector2(-600, 0));
        AddButton("aside", new Vector2(-500, -200));
        AddButton("ahead", new Vector2(-200, 0));
        AddChoice("home", new Vector2(800, 450), FirstChoice.Kind.WayOut, _screen);
        Frame();
        Press(Key.Right, Key.Right, Key.Right, Key.Enter, Key.Up, Key.Enter);
        Expect("ahead clicked", "home clicked");
    }

    [Fact]
    public void ArrowsPassASliderThatWouldKeepThem()
    {
        AddButton("tab", new Vector2(-600, 0));
        Add<Slider>("slider", new Vector2(0, 10), new Vector2(400, 40));
        AddButton("save", new Vector2(600, 0));
        Frame();
        Press(Key.Left);
        Assert.Equal("save", Interface.Selected?.Name);
        Press(Key.Left);
        Assert.Equal("tab", Interface.Selected?.Name);
    }

    [Fact]
    public void AnArrowAwayFromAListDoesntLeadToWhatItHasScrolledAway()
    {
        ScrollView list = AddList(30);
        list.MoveBy(new Vector2(0, 1000));
        SceneObject back = Interface.Selected = AddButton("back", new Vector2(-500, 300)).Object;
        Frame(2);
        Press(Key.Up, Key.Up);
        Assert.Equal(back, Interface.Selected);
    }

    /// <summary>Over all that there is.</summary>
    SceneObject AddWindow()
    {
        var window = new SceneObject("window", _screen.Transform);
        window.AddComponent<Panel>().Depth = _depth += 20;
        Add<HitBox>("cover", default, new Vector2(1920, 1080), window);
        return window;
    }

    SceneObject AddChoice(string name, Vector2 place, FirstChoice.Kind? kind, SceneObject parent)
    {
        SceneObject button = AddButton(name, place, parent).Object;
        if (kind is { } known) button.AddComponent<FirstChoice>().kind = known;
        return button;
    }

    static void Press(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Input.PostKey(key, true);
            Frame();
            Input.PostKey(key, false);
            Frame();
        }
    }

    [Theory]
    [InlineData("[00eaff]blue[-] [ebb91a80]a[828282]b[-]c[-]", "blue abc")]
    [InlineData("[broken] [12345] [-] [#00eaff] 名[前", "[broken] [12345]  [#00eaff] 名[前")]
    [InlineData("one\r\ntwo\nthree", "one\ntwo\nthree")]
    [InlineData("[emo7][emo07][emo", "    [emo07][emo")]
    [InlineData("", "")]
    public void MarkupIsReadAndWhatIsNoneStaysText(string text, string plain)
    {
        var picture = new AtlasSprite("[emo7]", new Texture(4, 4), new Rect(0, 0, 4, 4));
        var atlas = new Atlas(picture.Texture);
        atlas.Add(picture);
        Atlas.Request = _ => atlas;
        Label label = Add<Label>("label", default, default);
        label.ShowsPictures = true;
        label.Text = text;
        Assert.Equal(plain, label.PlainText);
        Atlas.Request = null;
    }

    [Fact]
    public void AnchorsFollowTheWindowThoughANewerRootIsBehind()
    {
        var edge = new SceneObject("edge", _screen.Transform);
        edge.Add(new Anchor { To = Pivot.TopRight });
        new SceneObject("Controls").AddComponent<InterfaceRoot>();
        _platform.Size = new Vector2(800, 600);
        Frame();
        Vector3 place = edge.Transform.LocalPosition;
        Assert.Equal((960, 720), (MathF.Round(place.X), MathF.Round(place.Y)));
    }

    [Fact]
    public void AStripStaysAtTheHeightOfItsLayout()
    {
        ScrollView strip = Add<ScrollView>("strip", new Vector2(0, -60), default);
        strip.Axis = ScrollAxis.Horizontal;
        strip.Panel.ScrollTo(new Vector2(90, -60));
        Assert.True(strip.Constrain());
        Assert.Equal(new Vector2(0, -60), strip.Position);
    }

    [Fact]
    public void AStretchedListIsWhereItWasWhenItsScreenComesBack()
    {
        ScrollView list = Add<ScrollView>("list", default, default);
        list.Object.Add(new Anchor { Stretch = Stretch.Width });
        var first = new SceneObject("first", list.Transform);
        first.Add(new Anchor { To = Pivot.Left });
        list.Panel.ScrollTo(new Vector2(-300, 0));
        _screen.Active = false;
        _screen.Active = true;
        Assert.Equal((-300, -960), (MathF.Round(list.Position.X), MathF.Round(first.Transform.LocalPosition.X)));
    }

    [Fact]
    public void TextHasItsSizeInTheCallThatSetsIt()
    {
        var o = new SceneObject("hidden", _screen.Transform) { Active = false };
        var label = new Label { FontSize = 20 };
        o.Add(label);
        label.Text = "漢字";
        Assert.Equal(new Vector2(40, 25), label.Size);
        label.Text = "漢字　  ";
        Assert.Equal(60 + 2 * 0.223f * 20, label.Width, 1f);
        label.Text = "一二三四五六七八九十";
        label.MaxWidth = 100;
        Assert.Equal(new Vector2(100, 50), label.Size);
        // No line begins with a full stop.
        label.Text = "一二三四五。六";
        Assert.Equal(4, FirstOfLine(label, 1));
        label.Text = "一二三四1-1";
        Assert.Equal(4, FirstOfLine(label, 1));
        label.Text = "一二三四五。六";
        label.MaxWidth = 0;
        label.Size = new Vector2(70, 25);
        Assert.Equal(new Vector2(70, 25), label.Size);
        Assert.InRange(label.DrawnFontSize, 9f, 10f);
        label.Overflow = Overflow.Clamp;
        Assert.Equal("一二…四五。六", label.PlainText);
        Assert.Equal(new Bounds(new Vector3(-35, -12.5f, 0), new Vector3(35, 12.5f, 0)),
            WidgetBounds.Of(o.Transform, o.Transform));
    }

    [Theory]
    [InlineData("仲間の攻撃力を十秒の間上げる", 7, 10)]
    [InlineData("仲間の攻撃力を十秒の間上げる\n一", 7, 10)]
    [InlineData("仲間の攻撃力を\n十秒", 8, 8)]
    [InlineData("毎日の寄付をお願いします。", 6, 10)]
    [InlineData("とてもとてもありがとう", 10, 10)]
    [InlineData("集めた毎日の寄付をお願いいたします。", 9, 9)]
    [InlineData("一二三四五六七八九1人二三四五", 9, 9)]
    public void AParagraphEndsInNoScrapOfALineUnlessItIsTyped(string text, int second, int secondTyped)
    {
        var label = new Label { FontSize = 20, MaxWidth = 200, Text = text };
        new SceneObject("text", _screen.Transform).Add(label);
        Assert.Equal(second, FirstOfLine(label, 1));
        label.FillsLastLine = false;
        Assert.Equal(secondTyped, FirstOfLine(label, 1));
    }

    [Theory]
    [InlineData("000000", "A", "00EAFF")]
    [InlineData("FFFFFF", "[000000]A[-]", "00EAFF")]
    [InlineData("000000", "[F01010]A[-]", "F01010")]
    public void Only_black_writing_takes_the_ink(string color, string text, string drawn)
    {
        static Color Of(string hex) => Color.TryParse(hex, out Color read) ? read : throw new FormatException(hex);
        InterfaceMeasure.AlwaysBuilds = true;
        new SceneObject("text", _screen.Transform).Add(new Label { Text = text, Color = Of(color), Ink = Of("00EAFF") });
        Frame(3);
        Assert.Equal(Of(drawn).ToRgba(), _screen.GetComponent<Panel>()!.Drawing.Parts[0].Mesh.Colors![0]);
    }

    [Fact]
    public void A_text_is_seen_with_all_its_characters_or_not_at_all()
    {
        InterfaceMeasure.AlwaysBuilds = true;
        const int Count = 1000;
        var label = new Label
        {
            FontSize = 21,
            OutlineWidth = 2,
            Text = string.Concat(Enumerable.Range(0x4E00, Count).Select(static c => (char)c)),
        };
        new SceneObject("text", _screen.Transform).Add(label);
        int frames = 0, quads;
        do
        {
            Frame();
            quads = _screen.GetComponent<Panel>()!.Drawing.Parts.Sum(static part => part.Mesh.IndexCount) / 6;
            frames++;
        }
        while (quads == 0 && frames < 5000);
        Assert.True(frames > 2);
        Assert.Equal(Count * 2, quads);
        // What is typed goes on without a gap.
        label.Text += "々";
        Frame();
        Assert.Equal(Count * 2 + 2, _screen.GetComponent<Panel>()!.Drawing.Parts[0].Mesh.IndexCount / 6);
    }

    static int FirstOfLine(Label label, int line)
    {
        float height = label.CharacterRect(0).Y - line * label.FontSize * TextLayout.LineHeight;
        return Enumerable.Range(0, label.PlainText.Length).First(i => MathF.Abs(label.CharacterRect(i).Y - height) < 1);
    }

    [Fact]
    public void OnlyThePanelOfAChangedWidgetIsBuiltAnew()
    {
        InterfaceMeasure.AlwaysBuilds = true;
        Texture texture = new(4, 4);
        Panel MakePanel(string name)
        {
            var o = new SceneObject(name, _screen.Transform);
            var panel = o.AddComponent<Panel>();
            Add<TextureWidget>("picture", default, default, o).Texture = texture;
            o.GetComponentBelow<TextureWidget>()!.Size = new Vector2(10, 10);
            return panel;
        }
        Panel a = MakePanel("a"), b = MakePanel("b");
        Frame(2);
        int builtA = a.Drawing.BuildCount, builtB = b.Drawing.BuildCount;
        Frame(2);
        a.Transform.LocalPosition = new Vector3(5, 0, 0);
        a.Alpha = 0.5f;
        Frame();
        Assert.Equal((builtA, builtB), (a.Drawing.BuildCount, b.Drawing.BuildCount));
        a.GetComponentBelow<TextureWidget>()!.Color = Color.Black;
        Frame();
        Assert.Equal((builtA + 1, builtB), (a.Drawing.BuildCount, b.Drawing.BuildCount));
        // A widget may sit beside the panel on its object.
        TextureWidget beside = b.Object.AddComponent<TextureWidget>();
        beside.Texture = texture;
        Frame();
        builtB = b.Drawing.BuildCount;
        beside.Size = new Vector2(30, 30);
        Frame();
        Assert.Equal((builtA + 1, builtB + 1), (a.Drawing.BuildCount, b.Drawing.BuildCount));
        Assert.Equal(15, b.Drawing.Parts[0].Mesh.Positions[2].X);
        Objects.DestroyNow(beside);
        a.GetComponentBelow<TextureWidget>()!.Transform.SetParent(b.Transform);
        Frame();
        Assert.False(a.Drawing.Parts[0].IsOn);
        Assert.Equal(12, b.Drawing.Parts[0].Mesh.IndexCount);
    }

    [Fact]
    public void TweensRunBothWaysAndEndOncePerRun()
    {
        var o = new SceneObject("o", _screen.Transform);
        TweenPosition tween = TweenPosition.Begin(o, 0.1f, new Vector3(100, 0, 0));
        tween.Finished.Add(() => _told.Add($"at {o.Transform.LocalPosition.X}"));
        Clock.Scale = 0;
        Frame(10);
        Expect("at 100");
        tween.PlayReverse();
        Frame(10);
        Expect("at 0");
        tween.Delay = 0.5f;
        tween.ResetToBeginning();
        Assert.Equal(100, o.Transform.LocalPosition.X);
        tween.PlayReverse();
        Frame(20);
        Expect();
        Frame(20);
        Expect("at 0");
    }

    [Fact]
    public void AStateIsLeftWhenItsClipEnds()
    {
        var content = new SceneObject("Content", _screen.Transform).AddComponent<Panel>();
        var clip = new InterfaceClip
        {
            Name = "UI_Common_open",
            Length = 0.1f,
            Tracks = [new ClipTrack { Path = "Content", Value = ClipValue.Alpha, Curve = Curve.Line(0, 0, 0.1f, 1) }]
        };
        StatePlayer player = _screen.AddComponent<StatePlayer>();
        player.Clips.Add(clip);
        player.SetTrigger("open");
        Assert.True(player.IsCurrent("UI_Common_open"));
        Assert.Equal(0, content.Alpha);
        Frame(4);
        Assert.InRange(content.Alpha, 0.5f, 0.8f);
        Frame(6);
        Assert.False(player.IsCurrent("UI_Common_open"));
        Assert.Equal(1, content.Alpha);
        player.PlayClip("UI_Common_open");
        player.PlayClip("UI_Common_open", 1);
        Assert.Equal(1, content.Alpha);
    }
}
