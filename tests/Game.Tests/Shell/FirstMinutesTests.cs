namespace Kazro.Game.Tests;

/// <summary>A new player's first minutes, with the keyboard alone and behind trouble.</summary>
public sealed class FirstMinutesTests : IDisposable
{
    readonly LosingLink _link = new();

    public void Dispose() => _link.Dispose();

    static bool InCity(RealGame game) =>
        game.Worlds?.CurrentWorldType == WorldType.City && !game.Worlds.IsLoadingWorld();

    static void Register(RealGame game)
    {
        game.PressUntil(Key.Enter, () => game.Shows("Register"));
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Press(Key.Backspace);
        game.Type("ミ");
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.Press(Key.Space);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Enter_leads_from_a_name_typed_after_a_click_to_the_button_unless_it_is_refused(bool byPad)
    {
        using RealGame game = new(null);
        Pad pad = new("Pad");
        Pads.Attach(pad);
        foreach (string button in (string[])["Skip", "Agree", "Close", "Enter", "Name"]) game.Click(button);
        for (int i = 0; i < 2; i++)
        {
            game.Press(Key.Escape);
            Press();
            Assert.Equal((true, "Name"), (Interface.HasFrame, Interface.Selected?.Name));
            game.Click("Name");
        }
        game.Press(Key.Enter);
        Assert.True(Interface.IsTyping);  // he may not have seen what is proposed
        game.Type("ミ");
        Assert.Equal("ミ", game.Text("Name"));
        foreach (string refused in (string[])["[", new string('あ', 11)])
        {
            game.Type(refused);
            game.Press(Key.Enter);
            Assert.Equal((true, ""), (Interface.IsTyping, game.Text("Name")));
        }
        game.Type("ミナ");
        Press();
        Assert.Equal((true, "Register"), (Interface.HasFrame, Interface.Selected?.Name));
        Press();
        game.UntilScreen(Name_UI.UI_PopConfirm);

        void Press()
        {
            if (byPad) game.Press(pad, PadButton.Action1);
            else game.Press(Key.Enter, 0.2);
        }
    }

    [Fact]
    public void One_click_registers_a_name_that_is_still_being_composed()
    {
        using RealGame game = new(null);
        foreach (string button in (string[])["Skip", "Agree", "Close", "Enter", "Name"]) game.Click(button);
        Objects.FindFirst<UI_Land_v2>()!._uiLable_input.Value = "";
        Input.PostComposition("ミナ", 2);
        game.Frames(2);
        game.Touch(game.MiddleOf(ScreenSearch.Find("Register")[0]));
        game.UntilScreen(Name_UI.UI_PopConfirm);
    }

    [Fact, Logs("Request Error")]
    public void The_registration_goes_on_when_its_answer_is_lost()
    {
        using RealGame game = new(null);
        _link.LoseNext("/buddy/selectMainBuddy");
        Register(game);
        game.PressUntil(Key.E, () => InCity(game));
        Assert.Equal(1, _link.Lost);
    }

    [Fact]
    public void Who_leaves_amid_the_first_story_hears_it_again_and_gets_nothing_twice()
    {
        using RealGame game = new(null);
        Register(game);
        game.UntilScreen(Name_UI.UI_Dialog);
        string name = game.Master.Name;
        game.Restart();
        Register(game);
        game.PressUntil(Key.Space, () => InCity(game));
        Assert.Equal((name, 5000), (game.Master.Name, game.Master.Gold));
    }

    [Fact]
    public void Following_the_tracker_does_every_errand()
    {
        const int LastErrand = 10157, FirstStage = 10102, FirstParcel = 30009, LastParcel = 30093;
        using RealGame game = new("newcomer");
        while (!IsDone(StepOf(LastErrand))) RunAndTalk(game);
        // The report opens the daily sign-in.
        game.UntilScreen(Name_UI.UI_TaskEveryDay).closeMe();
        game.Until(() => GLMisc.GetStepIdByUniID(UI_TaskCompass.NowTraceUniId) == FirstStage, "the trail to the first stage");
        UI_TaskCompass.SetTrace(StepOf(FirstParcel));
        while (!IsDone(StepOf(LastParcel))) RunAndTalk(game);

        static int StepOf(int id) => GLMisc.GetUniIDByStepId(id, "_" + TaskManager.COMMONTASK_SUFFIX);
    }

    static bool IsDone(int uniId) => Singleton<TaskManager>.Get().GetLocalStepStatus(uniId) == (int)EnumTaskStepStatus.Completed;

    static void RunAndTalk(RealGame game)
    {
        game.Seconds(2);
        int step = UI_TaskCompass.NowTraceUniId;
        if (!UI_AutoMove.AutoMove) game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove || UI_TaskCompass.NowTraceUniId != step,
            $"the goal of {GLMisc.GetStepIdByUniID(step)}", seconds: 120);
        game.PressUntil(Key.E,
            () => IsDone(step) && UI_TaskCompass.NowTraceUniId != step && (game.Shows("Menu") || game.Shows("SignIn"))
                && !game.IsOpen(Name_UI.UI_ItemReward),
            $"for {GLMisc.GetStepIdByUniID(step)} at {game.Master.BuddySubSystem.Main!.BindChar!.Position}");
    }

    [Fact]
    public void A_menu_that_is_opened_again_while_it_slides_away_stays()
    {
        using RealGame game = new("newcomer");
        game.Press(Key.Tab, 1);
        game.Press(Key.Escape);
        game.Press(Key.Tab, 1);
        Assert.True(game.Shows("CloseMenu"));
    }

    [Fact]
    public void A_talk_whose_answer_is_late_is_not_begun_again()
    {
        using RealGame game = new("newcomer") { TimePasses = () => _link.Holds };
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.PressUntil(Key.E, () => game.IsOpen(Name_UI.UI_Dialog));
        game.PressUntil(Key.E, () => !game.IsOpen(Name_UI.UI_Dialog));
        _link.Holds = true;
        game.Seconds(3);
        game.PressAtOnce(Key.E, 0.2);
        _link.Holds = false;
        game.UntilScreen(Name_UI.UI_ItemReward);
        game.Seconds(1);
        Assert.False(game.IsOpen(Name_UI.UI_Dialog));
    }

    [Fact]
    public void Who_comes_into_the_square_keeps_nobody_from_the_next_talk()
    {
        const int Newcomer = 100001;
        using RealGame game = new("newcomer") { TimePasses = () => _link.Holds };
        BehaviourMgr stories = SceneSingleton<BehaviourMgr>.Get()!;
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.PressUntil(Key.E, () => game.IsOpen(Name_UI.UI_Dialog));
        game.PressUntil(Key.E, () => game.IsOpen(Name_UI.UI_ItemReward));
        Assert.False(stories.isLastDramaOverAWhile());
        _link.Holds = true;
        Singleton<GameOnlineManager>.Get().Quietly(static () =>
            Singleton<PlayerManager>.Get().GetPlayerAsync(Newcomer, null, force: true));
        game.Seconds(3);
        Assert.True(stories.isLastDramaOverAWhile());
        _link.Holds = false;
    }

    [Fact]
    public void The_key_that_puts_a_reward_away_begins_no_new_talk()
    {
        using RealGame game = new("newcomer");
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.PressUntil(Key.E, () => game.IsOpen(Name_UI.UI_ItemReward));
        game.Seconds(2);
        game.Press(Key.E, 1);
        game.Seconds(2);
        Assert.False(game.IsOpen(Name_UI.UI_ItemReward), "the reward stays");
        Assert.False(game.IsOpen(Name_UI.UI_Dialog), game.Explain("no new talk"));
    }

    [Fact]
    public void A_question_amid_a_talk_leaves_the_arrows_to_the_character_and_the_keys_open_the_menu()
    {
        using RealGame game = new("newcomer");
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.PressUntil(Key.E, () => game.IsOpen(Name_UI.UI_Dialog));
        game.Press(Key.Escape, 1);
        game.Click("No");
        game.PressUntil(Key.Enter, () => game.Shows("Menu") && !game.IsOpen(Name_UI.UI_ItemReward));
        game.Seconds(1);
        Assert.False(Interface.KeysMoveSelection);

        game.Press(Key.Tab, 1);
        Assert.True(game.Shows("CloseMenu") && Interface.KeysMoveSelection);
    }
}
