/*
 * Runs small behaviour trees, written as XML, on a stage with the real screens, and checks what
 * the player sees and what is left afterwards. A test adds trees by name, has BehaviourMgr create
 * an agent for one, lets frames or seconds pass and acts as the player through screen callbacks or
 * posted keys. Bubble count, interface visibility and auto-skip are static, so much of the
 * checking is that a story puts them back. The last tests cover objects in the world that start
 * stories or are offered to the player.
 */
namespace Kazro.Client.Tests.Story;

/// <summary>Stories with the game's own screens.</summary>
public sealed class StoryTests : IDisposable
{
    readonly ScreenStage _stage = new();
    readonly BehaviourMgr _stories = new SceneObject("Stories").AddComponent<BehaviourMgr>();

    public StoryTests()
    {
        // No story can be created before a world has loaded: CreateDramaAgent would return null.
        Signals.Find<Signal_World__LoadEnd>()!(1, null);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_City);  // it would open the news, and there is no server
    }

    /// <summary>
    /// Looked up afresh at each use, since the screens come and go with the story; null while the
    /// screen isn't there.
    /// </summary>
    static UI_Dialog? Line => UIMgr.GetUI<UI_Dialog>(Name_UI.UI_Dialog);
    static UI_Dialog_choose? Choice => UIMgr.GetUI<UI_Dialog_choose>(Name_UI.UI_Dialog_choose);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_story_is_played_from_its_start_to_its_end()
    {
        _stage.AddTree("Story", """
            <Wait seconds="1"/><StopBubble/><UI_open param0="UI_Dialog"/>
            <Dialog_showText_pre param0="ab[ff0000]cd[-]e" param1="Somebody"/><Dialog_showText/>
            <Dialog_chooseBranch_pre param0="left|right"/><Dialog_chooseBranch/>
            <If><Check number="ChoosedDialogBranchIdx" equals="1"/><Dialog_showText_pre param0="So right." param1=""/></If><Dialog_showText/>
            <UI_close param0="UI_Dialog"/>
            """);
        int ends = 0;
        DramaAgent? story = _stories.CreateDramaAgent("Story", _ => ends++);
        // Asking for a story that already runs gives the same agent, not a second one beside it.
        Assert.Same(story, _stories.CreateDramaAgent("Story", null));
        Assert.False(_stories.IsOkToStartNewDrama(false));
        // Just short of the first Wait, so neither StopBubble nor UI_open may have run.
        _stage.Seconds(0.9);
        Assert.Equal((true, 0), (Line is null, DramaAgent.HideBubbleCount));

        // Letter by letter, colours whole.
        List<string> seen = [];
        // Gathers each different text once. The five letters and the two colour tags each make a
        // step, which gives 7, and a tag never appears in pieces. The outer colour is closed at
        // every step.
        for (int i = 0; i < 60; i++)
        {
            _stage.Frames();
            if (Line is { uiLabel_text.Text: { Length: > 0 } text } && !seen.Contains(text)) seen.Add(text);
        }
        Assert.Equal((7, "[000000]a[-]", "[000000]ab[ff0000]cd[-]e[-]"), (seen.Count, seen[0], seen[^1]));
        Assert.Equal(("Somebody", 1), (Line!.uiLabel_name.Text, DramaAgent.HideBubbleCount));
        Line.CB_clickBG();
        _stage.Seconds(0.5);

        Choice!.CB_choose(0);  // too soon: that was meant for the line
        _stage.Seconds(1);
        // Index 1 is "right", which the If in the tree checks for. The index stays at -1 while the
        // window fades, so the story goes on only after that.
        Choice.CB_choose(1);
        _stage.Seconds(0.4);
        Assert.Equal(-1, Choice.GetBrunchChooseIndex);
        _stage.Seconds(1);
        Assert.Equal("[000000]So right.[-]", Line.uiLabel_text.Text);
        // Skips the last line. The story's end then calls back once, takes back its StopBubble and
        // switches skipping off again.
        UI_Dialog.EnableAutoSkipDialog = true;
        _stage.Seconds(0.5);
        Assert.Equal((1, 0, 0, false),
            (ends, _stories.GetNowBTAgentCount(), DramaAgent.HideBubbleCount, UI_Dialog.EnableAutoSkipDialog));
        // With true, a new story has to wait a little longer after the last one than with false.
        Assert.True(Line is null && _stories.IsOkToStartNewDrama(false) && !_stories.IsOkToStartNewDrama(true));
        _stage.Seconds(1);
        Assert.True(_stories.IsOkToStartNewDrama(true));
    }

    /// <summary>
    /// Times are in seconds after the question appears: the first tap, the gap between taps, the
    /// arrow key (0 for none) and the tap that should count. A first tap at 0.8 is ignored but one
    /// at 1.1 counts. In the second row there is also a tap at 1.1, yet it doesn't count, because
    /// taps have kept coming since 0.1; such a player is heard only at 3.
    /// </summary>
    [Theory]
    [InlineData(0.1, 0.2, 0, 3, 0)]  // taps on as before
    [InlineData(0.1, 0.5, 0, 3, 0)]
    [InlineData(0.8, 0.8, 0, 1.6, 0)]  // was a moment too early
    [InlineData(1.1, 5, 0, 1.1, 0)]
    [InlineData(1.1, 5, 0.3, 1.1, 1)]  // has looked for his answer at once
    public void Who_taps_through_a_talk_answers_nothing_and_who_has_read_it_answers_at_once(double first, double every,
        double arrow, double counts, int answer)
    {
        // The window must be gone between half a second and one and a half after the tap that
        // counts. For the third row that is 1.6 + 0.5 = 2.1 to 3.1 seconds.
        const double Fades = 0.5, Most = 1;
        _stage.AddTree("Question", """
            <UI_open param0="UI_Dialog"/><Dialog_showText_pre param0="Well?" param1=""/><Dialog_showText/>
            <Dialog_chooseBranch_pre param0="left|right"/><Dialog_chooseBranch/><Wait seconds="9"/>
            """);
        DramaAgent story = _stories.CreateDramaAgent("Question", null)!;
        _stage.Seconds(1);
        while (Choice is null) Press(Key.Space);
        double begin = _stage.Platform.Seconds, next = first;
        // The limit of 9 seconds ends the loop if no tap is ever accepted; the range check then
        // fails.
        while (Choice is not null && Passed() < 9)
        {
            if (arrow > 0 && Passed() >= arrow) { Press(Key.Down); arrow = 0; }
            // The next tap is reckoned from the planned time, not the actual one, so the frames
            // that a press takes don't add up.
            if (Passed() >= next) { Press(Key.Space); next += every; }
            _stage.Frames();
        }
        Assert.Equal(answer, story.ChoosedDialogBranchIdx);
        Assert.InRange(Passed(), counts + Fades, counts + Fades + Most);

        double Passed() => _stage.Platform.Seconds - begin;

        // Down and up each get a frame of their own, so that the game sees both; a press therefore
        // lets two frames of time pass.
        void Press(Key key)
        {
            Input.PostKey(key, true);
            _stage.Frames();
            Input.PostKey(key, false);
            _stage.Frames();
        }
    }

    [Fact]
    public void Whoever_skips_waits_for_nothing_but_questions()
    {
        _stage.AddTree("Slow", """
            <UI_open param0="UI_Dialog"/><Dialog_showText_pre param0="Well?" param1=""/><Dialog_showText/>
            <Wait seconds="9"/><Dialog_chooseBranch_pre param0="left|right"/><Dialog_chooseBranch/><Wait seconds="9"/>
            """);
        // This story shows no dialog. Though the skip switch is static, its nine seconds must not
        // be cut short.
        _stage.AddTree("Beside", """<Wait seconds="9"/>""");
        int ends = 0;
        _stories.CreateDramaAgent("Slow", _ => ends++);
        _stories.CreateDramaAgent("Beside", _ => ends++);
        _stage.Seconds(1);
        Assert.Null(Choice);
        UI_Dialog.EnableAutoSkipDialog = true;
        _stage.Seconds(2);
        // Slow has rushed through its line and its wait but stands at the question, and Beside is
        // still waiting.
        Assert.Equal(0, ends);
        Choice!.CB_choose(0);
        _stage.Seconds(1);
        // The answer lets Slow skip its last wait as well, so the one end is its own.
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_change_of_worlds_cuts_stories_off_and_leaves_nothing_switched()
    {
        _stage.AddTree("Long", """<StopBubble/><UI_setShow param0="false"/><Wait seconds="9"/>""");
        int ends = 0;
        _stories.CreateDramaAgent("Long", _ => ends++);
        _stage.Frames(3);
        // Both switches are on before the world changes; otherwise the checks after it would prove
        // nothing.
        Assert.Equal((1, false), (DramaAgent.HideBubbleCount, DramaAgent.NowUiManualShowStatus));
        UI_Dialog.EnableAutoSkipDialog = true;

        Signals.Find<Signal_World__LoadBegin>()!(2);
        _stage.Frames(3);
        // A story that is cut off doesn't call back, so ends stays 0, but its effects on the
        // static switches are undone.
        Assert.Equal((0, 0, 0, true, false),
            (ends, _stories.GetNowBTAgentCount(), DramaAgent.HideBubbleCount, DramaAgent.NowUiManualShowStatus,
                UI_Dialog.EnableAutoSkipDialog));
        // From LoadBegin until LoadEnd no story can start.
        Assert.Null(_stories.CreateDramaAgent("Long", null));
        Signals.Find<Signal_World__LoadEnd>()!(2, null);
        Assert.NotNull(_stories.CreateDramaAgent("Long", null));
    }

    [Fact, Logs("missing sprite")]
    public void A_page_of_a_tutorial_lifts_what_it_points_at_and_puts_it_back()
    {
        _stage.AddTree("Guide", """
            <Show_Newbie_Guide_Pre ui_name="UI_Dialog" ui_anchor="uiObj_skip" is_cover="true" guide_txt="There" anykey_continue="false" effect_type="2" use_btn_click="false"/>
            <Show_Newbie_Guide/>
            """);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Dialog);
        _stage.Seconds(0.5);
        SceneObject skip = Line!.uiObj_skip;
        // Read before the guide starts, since the page moves the object to the frontmost layer and
        // gives it a panel; both must be undone at the end.
        int layer = skip.Layer;
        _stories.CreateDramaAgent("Guide", null);
        _stage.Seconds(1);
        UI_Tutorial page = UIMgr.GetUI<UI_Tutorial>(Name_UI.UI_Tutorial)!;
        Assert.Equal((UIMgr.NAME_UI_LAYER_FRONTMOST, true), (Layers.NameOf(skip.Layer), skip.GetComponent<Panel>() != null));
        page.CB_clickBg();
        _stage.Seconds(0.5);
        Assert.Equal(1, _stories.GetNowBTAgentCount());  // only there

        // With anykey_continue false, only a click on the highlighted place ends the page.
        page.CB_clickHighlightArea();
        _stage.Seconds(1);
        Assert.Equal((layer, true, 0, true),
            (skip.Layer, skip.GetComponent<Panel>() == null, _stories.GetNowBTAgentCount(),
                UI_Dialog.EnableAutoSkipDialog || Line is not null));
    }

    [Fact]
    public void What_is_found_while_a_story_still_ends_begins_its_own_after_it_and_once()
    {
        _stage.AddTree("Before", """<Wait seconds="1"/>""");
        _stage.AddTree("Found", """<Wait seconds="1"/>""");
        InterActiveObject thing = new SceneObject("Marble").AddComponent<InterActiveObject>();
        thing.NotifyObj = new SceneObject("Mark", thing.Transform);
        (thing.EnterActive, thing.Type, thing.Param1) = (true, InterActiveObject.enumInterActiveType.DramaSelector, "Found");
        _stories.CreateDramaAgent("Before", null);
        List<int> running = [];
        // At 0 seconds Before is running, so the find has to wait. At 1.5 Before is over and the
        // one story is Found. At 3 that has ended too, and enabling the object again doesn't bring
        // it back.
        for (int i = 0; i < 3; i++)
        {
            thing.EnableMe(true);
            running.Add(_stories.GetNowBTAgentCount());
            _stage.Seconds(1.5);
        }
        Assert.Equal([1, 1, 0], running);
    }

    [Fact]
    public void The_nearest_thing_that_the_player_faces_is_offered()
    {
        GlobalConfig.Init();
        InterActiveObject Put(float x, float z, float angle = 360)
        {
            // Kept inactive until its mark and fan are set, so that the component doesn't wake up
            // half configured.
            SceneObject place = new("Place") { Active = false };
            place.Transform.Position = new Vector3(x, 0, z);
            InterActiveObject thing = place.AddComponent<InterActiveObject>();
            thing.NotifyObj = new SceneObject("Mark", place.Transform) { Active = false };
            thing.FanRadius = 5;
            thing.FanAngle = angle;
            place.Active = true;
            return thing;
        }
        // From the origin, looking along +Z, fromBehind is nearest at 1, but the player stands
        // outside its 60 degree fan. Behind lies at the player's back. Near, at about 1.51, beats
        // far at 2.5.
        InterActiveObject far = Put(0, 2.5f), near = Put(0.2f, 1.5f), behind = Put(0, -2), fromBehind = Put(0, 1, 60);
        Assert.Same(near, InterActiveObject.UpdatePlayerNearInterActiveObject(Vector3.Zero, Quaternion.Identity));
        Assert.Equal((false, true, false, false),
            (far.IsEnable(), near.NotifyObj.Active, behind.IsEnable(), fromBehind.IsEnable()));
        // One step back and turned round, the player has behind straight ahead at a distance of 1.
        // The mark of the former choice must go out.
        Assert.Same(behind,
            InterActiveObject.UpdatePlayerNearInterActiveObject(-Vector3.UnitZ,
                Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI)));
        Assert.False(near.NotifyObj.Active);
        // The closest object is 6.5 away, beyond the radius of 5.
        Assert.Null(InterActiveObject.UpdatePlayerNearInterActiveObject(new Vector3(0, 0, 9), Quaternion.Identity));
    }
}
