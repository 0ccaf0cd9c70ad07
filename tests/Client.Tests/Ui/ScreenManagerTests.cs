namespace Kazro.Client.Tests.Ui;

public delegate void UICmd_Plain__Note(string text);
public delegate void UICmd_Other__Note(string text);

/// <summary>Notes what it is told.</summary>
class Plain : UIBase
{
    public static readonly List<string> Notes = [];

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_Plain__Note)Note);
    protected void Note(string text)
    {
        Notes.Add($"{PrefabName} {text}");
        if (text == "fail") throw new InvalidOperationException("broken");
        if (text == "send") UIMgr.CmdUI<UICmd_Plain__Note>.Send("sent");
    }

    protected override void callBack_Release_A(int in_index) => Note("A");
    protected override void callBack_Release_B(int in_index) => Note("B");
    protected override void callBack_Axis_left(int in_index) => Note("left");
    protected override void callBack_Axis_up(int in_index) => Note("up");
    public override void BackRefreshUI() => Note("refreshed");
}

sealed class Other : Plain
{
    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_Other__Note)Note);
}

public sealed class ScreenManagerTests : IDisposable
{
    readonly ScreenStage _stage = new();

    public ScreenManagerTests()
    {
        Plain.Notes.Clear();
        foreach (string name in (string[])["A", "B", "C"]) _stage.Add<Plain>(name);
        _stage.Add<Plain>("UI_PlayerHP").IsRoot = true;
        Plain loading = _stage.Add<Plain>("UI_Loading");
        loading.Yields = Yield.ToNothing;
        loading.CoversWorld = true;
        _stage.Add<Plain>("Top", UIMgr.NAME_UI_LAYER_FRONTMOST);
    }

    public void Dispose() => _stage.Dispose();

    static void Open(params string[] names)
    {
        foreach (string name in names) UIMgr.CmdUI<UICmd_OpenUI>.Send(name);
    }

    static Plain Get(string name) => UIMgr.GetUI<Plain>(name)!;
    static string Visible => string.Join(' ', UIMgr.GetUIOpenedOrPrepareOpen());

    [Fact]
    public void Screens_lie_over_those_that_are_open()
    {
        Open("Top", "A", "B");
        Assert.Equal((40, 40, 60), (Get("Top").TopPanel!.Depth, Get("A").TopPanel!.Depth, Get("B").TopPanel!.Depth));
        Assert.Equal("B", UIMgr.GetNowTopUINameInNotFrontMostLayer());
        UIMgr.CmdUI<UICmd_CloseUI>.Send("A");
        UIMgr.CmdUI<UICmd_CloseUI>.Send("B");
        Open("C");
        Assert.Equal(40, Get("C").TopPanel!.Depth);
    }

    [Fact]
    public void Opening_an_open_screen_replaces_it_at_once()
    {
        Open("A");
        Plain old = Get("A");
        Open("A");
        Assert.False(old.IsAlive());
        Assert.NotSame(old, Get("A"));
        _stage.Frames(5);
        Assert.True(Get("A").IsAlive());
        Assert.Single(Objects.FindAll<Plain>());
    }

    [Fact]
    public void There_is_one_scene_beside_the_world()
    {
        _stage.Add<Plain>("SceneA").BindUIScene = "Shapes";
        _stage.Add<Plain>("SceneB").BindUIScene = "Shapes";
        _stage.Add<Plain>("UI_Setting").ExcludesScenes = true;
        Open("SceneA", "SceneB", "UI_Setting");
        Assert.Equal("SceneA", Visible);

        // Replaced while its scene is still on the way, and then closed: the scene comes and goes with the newest one.
        Open("SceneA");
        _stage.Seconds(3);
        Assert.True(Get("SceneA").IsUIContentShow());
        Assert.NotNull(Scenes.Find("Shapes"));
        Assert.Null(UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_FRONTMOST)!.GetComponent<ColorFilter>());
        Open("SceneA");
        _stage.Seconds(3);
        Assert.True(Get("SceneA").IsUIContentShow());
        UIMgr.CmdUI<UICmd_CloseUI>.Send("SceneA");
        _stage.Seconds(3);
        Assert.Null(Scenes.Find("Shapes"));
        Assert.Equal("", Visible);
        Assert.Null(UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_FRONTMOST)!.GetComponent<ColorFilter>());
    }

    [Fact]
    public void Going_back_closes_nothing_under_a_screen_whose_scene_is_on_the_way()
    {
        _stage.Add<Plain>("SceneA").BindUIScene = "Shapes";
        Open("A", "SceneA");
        Assert.True(UIMgr.CloseTopUI());
        _stage.Seconds(3);
        Assert.True(Get("A").IsVisible);
        Assert.True(UIMgr.CloseTopUI() && UIMgr.CloseTopUI());
        Assert.Equal("", Visible);
    }

    [Fact]
    public void Going_back_passes_closed_screens_by()
    {
        Open("A", "B", "C");
        UIMgr.CmdUI<UICmd_UICloseComplete>.Send("B");
        Assert.True(UIMgr.CloseTopUI());
        Assert.Equal("A", Visible);
        Assert.Equal(["A refreshed"], Plain.Notes);
        Assert.True(UIMgr.CloseTopUI());
        Assert.False(UIMgr.CloseTopUI());
    }

    [Fact]
    public void Going_back_passes_notices_by_and_what_an_overlay_reveals_needs_no_refresh()
    {
        _stage.Add<Plain>("Notice").Back = BackStep.Pass;
        _stage.Add<Plain>("Tip").IsOverlay = true;
        Open("A", "B", "Notice", "Tip");
        Assert.True(UIMgr.CloseTopUI());
        Assert.Empty(Plain.Notes);
        Assert.True(UIMgr.CloseTopUI());
        Assert.Equal(["A refreshed"], Plain.Notes);
        Assert.Equal("A Notice", Visible);
    }

    [Fact]
    public void What_goes_by_itself_leaves_the_screen_below_as_it_is()
    {
        _stage.Add<Plain>("Notice").Back = BackStep.Pass;
        Open("A", "Notice");
        UIMgr.CmdUI<UICmd_BackUI>.Send("Notice");
        Assert.Equal(("A", 0), (Visible, Plain.Notes.Count));
    }

    [Fact]
    public void Going_back_stops_at_what_belongs_to_the_run()
    {
        _stage.Add<Plain>("Run").Back = BackStep.Stay;
        Open("A", "UI_PlayerHP", "Run", "B", "C");
        UIMgr.CmdUI<UICmd_BackUI>.Send(CloseBar.SCENE_ROOT_SIGN);
        Assert.Equal("A UI_PlayerHP Run", Visible);
        Assert.False(UIMgr.CloseTopUI());
        UIMgr.CmdUI<UICmd_CloseUI>.Send("Run");
        Assert.False(UIMgr.CloseTopUI());  // the hit points began the battle's own stack: what came before isn't in it
    }

    [Fact]
    public void A_screen_that_hides_others_brings_back_just_those()
    {
        _stage.Add<Plain>("Full").HideOtherUI = true;
        Open("A", "B");
        Get("B").HideUIContent();
        Open("Full");
        Assert.False(Get("A").IsUIContentShow());
        UIMgr.CmdUI<UICmd_CloseUI>.Send("Full");
        Assert.True(Get("A").IsUIContentShow());
        Assert.False(Get("B").IsUIContentShow());
    }

    [Fact]
    public void What_was_covered_twice_or_by_one_that_is_gone_comes_back()
    {
        foreach (string name in (string[])["Lower", "Upper"]) _stage.Add<Plain>(name).HideOtherUI = true;
        Open("A", "Lower", "B", "Upper");
        UIMgr.CmdUI<UICmd_CloseUI>.Send("Lower");
        Assert.False(Get("A").IsUIContentShow());
        UIMgr.HideNowShownUI("");
        UIMgr.CmdUI<UICmd_UICloseComplete>.Send("Upper");
        UIMgr.RecoverNowShownUI();
        Assert.True(Get("A").IsUIContentShow() && Get("B").IsUIContentShow());
    }

    [Fact]
    public void All_can_be_hidden_for_a_while()
    {
        Open("A", "B", "UI_Loading");
        UIMgr.HideNowShownUI("B");
        Assert.Equal((false, true), (Get("A").IsUIContentShow(), Get("B").IsUIContentShow()));
        UIMgr.RecoverNowShownUI();
        Assert.True(Get("A").IsUIContentShow());
        Assert.Equal("A B", Visible);
    }

    [Fact]
    public void A_command_reaches_the_screen_opened_on_the_line_before()
    {
        UIMgr.CmdUI<UICmd_Plain__Note>.Send("too early");
        Open("A");
        UIMgr.CmdUI<UICmd_Plain__Note>.Send("first");
        UIMgr.CmdUI<UICmd_CloseUI>.Send("A");
        UIMgr.CmdUI<UICmd_Plain__Note>.Send("closing");
        _stage.Frames(2);
        UIMgr.CmdUI<UICmd_Plain__Note>.Send("closed");
        Assert.Equal(["A first", "A closing"], Plain.Notes);
    }

    [Fact, Logs("broken")]
    public void A_failing_command_stops_no_other()
    {
        Open("A");
        int ended = 0;
        UIMgr.CmdUI_delay<UICmd_Plain__Note>(0.1f, () => ended++).Send("fail");
        UIMgr.CmdUI_delay<UICmd_Plain__Note>(0.1f, () => ended++).Send("send");
        UIMgr.CmdUI_delay<UICmd_Plain__Note>(0.1f, () => ended++).Send("last");
        UIMgr.CmdUI_delay<UICmd_Other__Note>(0.1f, () => ended++).Send("nobody's");
        Assert.Empty(Plain.Notes);
        _stage.Seconds(0.2);
        Assert.Equal(["A fail", "A send", "A last", "A sent"], Plain.Notes);
        Assert.Equal(3, ended);
        Assert.Contains(_stage.LogLines, line => line.Contains("broken") && line.EndsWith(" | UICmd_Plain__Note"));
    }

    [Fact]
    public void A_waiting_command_that_is_repeated_waits_anew()
    {
        Open("A");
        UIMgr.CmdUI_delay<UICmd_HideNowShownUI>(0.1f, null).Send();
        _stage.Seconds(0.06);
        UIMgr.CmdUI_delay<UICmd_HideNowShownUI>(0.1f, null).Send();
        _stage.Seconds(0.08);
        Assert.True(Get("A").IsUIContentShow());
        _stage.Seconds(0.06);
        Assert.False(Get("A").IsUIContentShow());

        UIMgr.CmdUI_delay<UICmd_OpenUI>(0.1f, null).Send("B");
        UIMgr.CmdUI_delay<UICmd_OpenUI>(0.1f, null).Send("C");
        Assert.True(UIMgr.IsUIOpenedOrPrepareOpen("B"));
        Assert.Null(UIMgr.GetUI<Plain>("B"));
        _stage.Seconds(0.2);
        Assert.Equal("A B C", Visible);
    }

    [Fact]
    public void Pads_reach_the_top_screen()
    {
        Open("A", "B", "Top");
        Signals.Find<Signal_Input__KeyPress>()!(0, "A");
        Signals.Find<Signal_Input__KeyRelease>()!(0, "B");
        foreach (Vector2 stick in (Vector2[])[new(0.6f, 0.5f), new(0.9f, 0), default, new(0.5f, 0.5f)])
            Signals.Find<Signal_Input__LStickMove>()!(0, default, stick);
        Assert.Equal(["B B", "B left", "B up"], Plain.Notes);
    }

    [Fact]
    public void The_world_doesnt_shine_through_between_two_full_screens()
    {
        foreach (string name in (string[])["Sheet", "Page"])
        {
            Plain screen = _stage.Add<Plain>(name);
            screen.HideOtherUI = screen.EnableBGBlur = true;
            screen.Object.AddComponent<StatePlayer>();
        }
        Open("Sheet");
        Assert.Equal(0, Get("Sheet").TopPanel!.Alpha);
        _stage.Seconds(0.4);
        Open("Page");
        Assert.Equal(1, Get("Page").TopPanel!.Alpha);
    }

    [Fact]
    public void Touches_are_blocked_while_a_screen_opens()
    {
        StatePlayer motion = _stage.Add<Plain>("Moving").Object.AddComponent<StatePlayer>();
        StatePlayer endless = _stage.Add<Plain>("Endless").Object.AddComponent<StatePlayer>();
        endless.Clips = [new InterfaceClip { Name = "UI_Common_open", Length = 60 }];
        Assert.True(motion.HasClip("UI_Common_open"));

        Open("Moving");
        Assert.True(UIMgr.IsProhibit());
        _stage.Seconds(0.4);
        Assert.False(UIMgr.IsProhibit());

        Open("Moving", "Moving");  // replaced while it moves
        UIMgr.CmdUI<UICmd_CloseUI>.Send("Moving");  // closed while it moves
        Assert.False(UIMgr.IsProhibit());
        Assert.NotNull(SceneSingleton<UIMgr>.Get()!.getUI("Moving"));
        _stage.Seconds(0.2);
        Assert.Null(SceneSingleton<UIMgr>.Get()!.getUI("Moving"));

        Open("Endless");
        _stage.Seconds(1.4);
        Assert.True(UIMgr.IsProhibit());
        _stage.Seconds(0.2);
        Assert.False(UIMgr.IsProhibit());

        Open("Endless", "Moving");
        UIMgr.resetProhibit();
        Open("Moving");
        Assert.True(UIMgr.IsProhibit());
        _stage.Seconds(2);
        Assert.False(UIMgr.IsProhibit());
    }
}
