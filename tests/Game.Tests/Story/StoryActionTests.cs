using Kazro.Client.Tests;
using Kazro.Game.Tests.EveryDay;

namespace Kazro.Game.Tests;

/// <summary>What stories can do and none of the game's own does yet.</summary>
public sealed class StoryActionTests : IDisposable
{
    const int Shion = 3, Gaku = 4, Marble = 807, Mina = 301;

    /// <summary>Trees are remembered by their names for as long as the process runs.</summary>
    static int _told;

    readonly RealGame game = new("chapter1");

    static Character Hero => Singleton<CharacterManager>.Get().Target!;

    public void Dispose() => game.Dispose();

    T Begin<T>(string xml) where T : StoryAgent
    {
        string name = $"story{++_told}";
        Func<string, byte[]?> open = BehaviourTree.Open;
        BehaviourTree.Open = _ => StoryGame.Tree(xml).Bytes;
        BehaviourMgr stories = SceneSingleton<BehaviourMgr>.Get()!;
        if (typeof(T) == typeof(DramaAgent)) stories.CreateDramaAgent(name, null);
        else stories.CreateDramaSelectorAgent(name);
        BehaviourTree.Open = open;
        return stories.Object.GetComponentsBelow<T>().Single(story => story.Object.Name == name);
    }

    /// <summary>Plays it to its end, while the player presses these.</summary>
    DramaAgent Play(string xml, params string[] presses)
    {
        DramaAgent story = Begin<DramaAgent>(xml);
        game.Do(presses);
        game.Until(() => story == null, xml);
        game.Settle();
        return story;
    }

    [Fact]
    public void Requests_go_out_together_and_questions_tell_what_came_of_them()
    {
        DramaAgent story = Play($"""
            <Start_BT_Record record_name="gifts"/><Add_item item_id="{Marble}" item_num="3"/><Param_set param0="DEBUT_STAR" param1="7"/><Clearance_salary/>
            <Submit_BT_Record/>
            <Destroy_item param0="{Marble}" param1="1"/><Taskstep_take_block step_id="20101"/>
            <Condition_BT_Pause_pre condition_type="5" extra_param="1"/><Condition_BT_Pause/>
            """);
        Assert.Equal((1, true), (story.Block_Result_Condition(), story.GachaPool_status_check()));
        game.SignInAgain();
        Assert.Equal((2, 7, true),
            (story.Package_item_amount(Marble), StoryAgent.Param_get("DEBUT_STAR"), story.check_clearance_salary()));
        Assert.Equal((1, 2, 0), (story.Task_state_inquire(201), story.Task_state_inquire(101), story.Task_state_inquire(202)));
        Assert.Equal((true, false), (story.Is_step_condition_clear(10101), story.Is_step_condition_clear(20101)));
        Assert.Equal((true, false), (story.Player_Buddy_Condition(Gaku), story.Is_specified_condition_get(20101, 0)));
        Assert.Equal((3, 12, 2, 3),
            (story.Get_ClearanceLevel(), story.Get_Mainbuddy_level(), story.Get_Player_sex(), story.get_now_day_week()));
        Assert.Equal((false, false), (story.Is_Equipcore_equiped(), story.Item_Wear_Condition(0, (int)EnumItemType.CoreAttack)));
    }

    [Fact]
    public void Narration_and_choices_over_the_whole_screen_wait_for_the_player()
    {
        const string Choices = "Mina_report_1|Mina_report_3", Answer = "uiArrObj_choose";
        Assert.Equal(0, Play($"""
            <UI_open param0="UI_Dialog_screenChoose"/><Dialog_chooseBranch_screen_pre param0="{Choices}"/><Dialog_chooseBranch_screen/>
            <UI_close param0="UI_Dialog_screenChoose"/>
            """, Answer).ChoosedDialogBranchIdx);

        DramaAgent story = Begin<DramaAgent>($"""
            <UI_open param0="UI_Dialog_fadeText"/><Loading_drama_pre in_text="Steps_1"/><Loading_drama/>
            <Loading_drama_choose_pre in_option="{Choices}"/><Loading_drama_choose/><UI_close param0="UI_Dialog_fadeText"/>
            """);
        game.Until(() =>
        {
            game.Touch(new Vector2(10));
            return game.Shows(Answer);
        });
        game.Do(Answer);
        game.Until(() => story == null);
        Assert.Equal(0, story.ChoosedDialogBranchIdx);
    }

    [Fact]
    public void People_and_camera_go_where_the_story_says()
    {
        Vector3 start = Hero.Position, goal = start + new Vector3(2, 0, 3);
        string place = FormattableString.Invariant($"{goal.X},{goal.Y},{goal.Z}");
        DramaAgent story = Play($"""
            <Control_switch param0="false"/><Control_setShow param0="false"/><Camera_playAnim param0="Overview" param1=""/>
            <Character_changePose param0="0" param1="wave"/><NPC_patrol param0="{Mina}" param1="{place}" param2="0" param3="true"/>
            <Camera_move_pre param0="0" param1="1" param2="1"/><Camera_move/><Light_switch in_lightName=""/>
            <Change_main_buddy buddy_id="{Shion}"/><Wait seconds="1"/><Control_setShow param0="true"/><Control_switch param0="true"/>
            """);
        Assert.Equal(Shion, story.Now_model_id());
        Assert.True(Vector3.Distance(start, Hero.Position) < 0.1f);

        story.Player_setPosition(goal.X, goal.Y, goal.Z, 0);
        story.Player_faceto(goal.X + 5, goal.Z);
        game.Seconds(1);
        DramaSelectorAgent chooser = Begin<DramaSelectorAgent>("""<Wait seconds="9"/>""");
        Assert.True(Vector3.Distance(goal, Hero.Position) < 1);
        Assert.InRange(chooser.Player_faceToPositionAngle(Hero.Position - Vector3.UnitX), 179, 180);
        game.Press(Key.W, 1);
        Assert.True(Vector3.Distance(goal, Hero.Position) > 1);
    }

    [Fact]
    public void The_scenery_is_changed_under_the_player()
    {
        Play("""<World_switch world_type="1"/><play_anim_prefab_pre anim_name="story_summon" anim_time="0"/><play_anim_prefab/><Wait seconds="3"/>""");
        Assert.Equal(WorldMode.WorldB, game.Worlds.CurrentWorldMode);
        Play("""
            <World_switch world_type="0"/><Wait seconds="3"/>
            <PreloadScene Param="Harbour"/><Condition_BT_Pause_pre condition_type="7" extra_param=""/><Condition_BT_Pause/>
            <DeactivateActiveArtScene/><ReplaceActiveArtScene/><Wait seconds="1"/>
            """);
        Assert.Equal("Harbour", Scenes.Active.Name);
        Play("""<World_Warp in_WorldID="2" Marker_name="PlayerStart"/>""");
        game.Until(() => game.Worlds.CurrentWorldID == 2 && !game.Worlds.IsLoadingWorld());
    }

    [Fact]
    public void Screens_are_opened_at_the_place_that_the_story_names()
    {
        foreach ((string xml, string screen) in ((string, string)[])
            [
                ("""<Level_Switch param0="1101"/>""", Name_UI.UI_Team),
                ("""<StartGacha/><Condition_BT_Pause_pre condition_type="3" extra_param=""/><Condition_BT_Pause/>""", Name_UI.UI_Gacha),
                ("""<First_Gacha_JP gachapool_id="1"/><Wait seconds="3"/><GachaPool_Choice gachapool_id="1"/>""", Name_UI.UI_Gacha),
                ("""<Tutorial_Open_UI ui_name="提升段位评级"/><Auto_Focus_ClearanceChallenge cl_level="2" challenge_id="2003"/>""",
                    Name_UI.UI_Clearance_challenge),
                ("<Delete_role/>", Name_UI.UI_PopConfirm),
            ])
        {
            Play(xml);
            game.UntilScreen(screen);
            game.CloseAll();
        }
        Assert.Equal(0, DramaAgent.FixTutorialGachaPool);
    }

    [Fact]
    public void A_lesson_of_keys_waits_for_a_hold_and_gives_the_buttons_back()
    {
        game.Enter(1101);
        game.ReadOn(() => SceneSingleton<BehaviourMgr>.Get()!.IsOkToStartNewDrama(true) && game.Shows("Skill1"));
        DramaAgent story = Begin<DramaAgent>("""
            <Joystick_show_control key_id_string="A|RT" show_type="2"/>
            <Tutorial_battle_fake_button_pre btn_list="1#0|2#0" btn_current="2" btn_press_time="1000" ui_name="Skills" ui_anchor="NodeX"/>
            <Tutorial_battle_fake_button/><Joystick_show_control key_id_string="A|RT" show_type="0"/>
            """);
        game.UntilScreen(Name_UI.UI_Tutorial);
        game.Press(Key.J, 0.3);
        Assert.True(story != null && !game.Shows("Skill1"));
        game.Press(Key.J, 1.3);
        game.UntilNoScreen(Name_UI.UI_Tutorial);
        Assert.True(game.Shows("Skill1"));
    }
}
