using static Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

/// <summary>What keys, pads and touches do where the player hasn't looked yet.</summary>
public class KeysTests
{
    [Fact]
    public void Escape_then_Return_leaves_the_game_nowhere()
    {
        using RealGame game = new(null);
        game.Frames(5);
        Decline(game, "the boot screen");
        game.PressUntil(Key.Enter, () => game.IsOpen(Name_UI.UI_ChooseServer));
        Decline(game, "the title");
        game.PressUntil(Key.Enter, () => game.Shows("Register"));
        Decline(game, "the registration");
    }

    [Fact]
    public void Nor_does_it_in_the_city_in_a_talk_and_in_a_fight()
    {
        using RealGame game = new("newcomer");
        Decline(game, "the city");
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.Press(Key.E);
        game.UntilScreen(Name_UI.UI_Dialog);
        Decline(game, "a talk");
        game.PressUntil(Key.E, () => game.Shows("Menu") && !game.IsOpen(Name_UI.UI_Dialog));
        game.Enter(1101);
        game.Seconds(2);
        Decline(game, "a fight");
    }

    static void Decline(RealGame game, string where)
    {
        game.Seconds(1);  // what has just appeared may still wait for its world
        game.Press(Key.Escape);
        game.Until(() => Interface.Selected?.Name == "No", $"the frame on no, {where}");
        game.Press(Key.Enter);
        game.Until(() => !game.Shows("No"), $"no question any more, {where}");
        Assert.False(GameLoop.IsQuitting, where);
    }

    [Theory]
    [InlineData(Name_UI.UI_CityNearPlayer, false)]
    [InlineData(Name_UI.UI_ClearanceLevelTip, true)]
    [InlineData(Name_UI.UI_Tutorial, true)]
    public void A_question_loses_its_keys_only_to_what_lies_over_it(string later, bool liesOver)
    {
        using RealGame game = new("newcomer");
        UI_PopConfirm.Ask("?", static () => Assert.Fail("yes"), prefersNo: true);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(later);
        game.UntilScreen(later);
        game.Press(Key.Escape);
        game.Settle();
        Assert.Equal((liesOver, !liesOver), (game.IsOpen(Name_UI.UI_PopConfirm), game.IsOpen(later)));
    }

    [Fact]
    public void Who_answers_a_question_twice_leaves_the_page_behind_it_open()
    {
        using RealGame game = new("newcomer");
        UI_PopConfirm.Ask("?", static () => Assert.Fail("yes"), prefersNo: true);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_CityNearPlayer);
        game.UntilScreen(Name_UI.UI_CityNearPlayer);
        game.Press(Key.Escape);
        game.PressAtOnce(Key.Escape);
        game.Settle();
        Assert.True(game.IsOpen(Name_UI.UI_CityNearPlayer));
        game.Press(Key.Escape);
        game.UntilNoScreen(Name_UI.UI_CityNearPlayer);
    }

    [Fact]
    public void A_stage_is_entered_by_Return()
    {
        using RealGame game = new("newcomer");
        HelperGotoUI.Go("挑战", true);
        game.Click("Level_1");
        game.Press(Key.Enter);
        game.Until(() => Interface.Selected?.Name == "Start");
        game.Press(Key.Enter);
        game.UntilLevel(1101);
    }

    /// <summary>Each with all keys from the open city on: v and > are arrows, ! is Return.</summary>
    [Fact]
    public void Everyday_errands_take_few_keys()
    {
        using RealGame game = new("veteran");
        IEnumerable<Buddy> buddies = game.Master.BuddySubSystem.Collection!;
        int levels = buddies.Sum(buddy => buddy.Level);
        bool HasReward() => game.IsOpen(Name_UI.UI_ItemReward);
        (string What, string Keys, Func<bool> IsDone)[] errands =
        [
            ("the login bonus", "vvv!!", HasReward),
            ("a task's reward", ">>>!!!", HasReward),
            ("a draw", ">>!!!!", () => game.IsOpen(Name_UI.UI_Gacha_result_noAnim)),
            ("a level", ">!!!!", () => buddies.Sum(buddy => buddy.Level) > levels),
            ("the best equipment", ">!vv!!", () => buddies.Any(buddy => buddy.EquipWear.CoreAttack != 0)),
            ("a mail", "vvv>>>!!", HasReward),
            ("the next stage", "!!!", () => game.Worlds.CurrentWorldType == WorldType.Level),
        ];
        foreach ((string what, string keys, Func<bool> isDone) in errands)
        {
            game.PressUntil(Key.Escape, () => ScreenSearch.Find("Menu") is [{ Reachable: true }, ..], "to the city");
            game.Press(Key.Tab);
            foreach (char key in keys)
            {
                game.Seconds(1);  // he looks first
                game.Settle();
                game.Press(key switch { 'v' => Key.Down, '>' => Key.Right, _ => Key.Enter });
            }
            game.Until(isDone, what);
        }
    }

    [Fact]
    public void What_a_lesson_has_pointed_at_is_pressed_next()
    {
        using RealGame game = new("newcomer");
        const string Page = Name_UI.UI_Character_attribute;
        game.Sample(Page);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tutorial);
        UIMgr.CmdUI<UICmd_UI_Tutorial__Init>.Send(Page, "OneKey", true, "Lesson_level_up_1", true, 2, false);
        game.UntilScreen(Name_UI.UI_Tutorial);
        game.PressUntil(Key.Enter, () => !game.IsOpen(Name_UI.UI_Tutorial));
        Assert.Equal("OneKey", Interface.Selected?.Name);
        game.Press(Key.Enter);
        Assert.NotEqual(0, UIMgr.GetUI<UI_Character_attribute>(Page)!.uiScript_choose.GetExpOfChoosedItem());
    }

    [Fact]
    public void A_held_key_goes_on_choosing_notes()
    {
        using RealGame game = new("veteran");
        const string Page = Name_UI.UI_Character_attribute;
        game.Sample(Page);
        game.Press(Key.Down);
        UIComponent_equipUpgrade notes = UIMgr.GetUI<UIBase>(Page)!.Object.GetComponentBelow<UIComponent_equipUpgrade>()!;
        Interface.Selected = notes.Object;
        game.Press(Key.Enter);
        Assert.Equal(1, notes.ChooseNum);
        game.Press(Key.Enter, 1);
        Assert.InRange(notes.ChooseNum, 5, 8);
    }

    [Fact]
    public void The_street_has_keys_that_only_write_where_one_types()
    {
        using RealGame game = new("newcomer");
        game.Press(Key.G);
        game.Until(() => UI_AutoMove.AutoMove);
        game.Press(Key.G);
        game.Until(() => !UI_AutoMove.AutoMove);
        Pad pad = new("Pad");
        Pads.Attach(pad);
        Assert.True(RunsAfterY());
        Assert.False(RunsAfterY());
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ChatBubble);
        game.UntilScreen(Name_UI.UI_ChatBubble);
        game.PressUntil(Key.Enter, () => Interface.IsTyping);
        game.Press(Key.G, 1);
        Assert.False(UI_AutoMove.AutoMove);

        bool RunsAfterY()
        {
            game.Press(pad, PadButton.Action4);
            return UI_AutoMove.AutoMove;
        }
    }

    [Fact]
    public void Only_who_talks_to_nobody_runs_on()
    {
        using RealGame game = new("chapter1");
        game.Press(Key.G);
        game.Press(Key.E);
        Assert.True(UI_AutoMove.AutoMove);
        game.Until(() => InterActiveObject.GetEnabledPriority() >= 0);
        game.Press(Key.E);
        game.UntilScreen(Name_UI.UI_Dialog);
        Assert.False(UI_AutoMove.AutoMove);
    }

    [Fact]
    public void What_opens_the_menu_and_the_pause_closes_them_but_nothing_over_them()
    {
        using RealGame game = new("veteran");
        Pad pad = new("Pad");
        Pads.Attach(pad);
        Check(() => UIMgr.GetUI<UI_City>(Name_UI.UI_City)!.IsOpenMenu(), "GoSetting");
        game.Enter(1101);
        game.Seconds(1);
        Check(() => game.IsOpen(Name_UI.UI_LevelQuit), "Settings");

        void Check(Func<bool> isOpen, string settings)
        {
            foreach (Action press in (Action[])[() => game.Press(Key.Tab), () => game.Press(pad, PadButton.Start)])
            {
                press();
                game.Until(isOpen);
                game.Click(settings);
                game.UntilScreen(Name_UI.UI_Setting);
                press();
                game.Seconds(1);
                Assert.True(game.IsOpen(Name_UI.UI_Setting) && isOpen());
                game.PressUntil(Key.Escape, () => !game.IsOpen(Name_UI.UI_Setting));
                game.Settle();
                press();
                game.Until(() => !isOpen());
                game.Settle();
            }
        }
    }

    [Fact]
    public void Who_reports_nobody_goes_on_with_the_next_press()
    {
        using RealGame game = new("veteran");
        game.Press(Key.J);
        game.Sample("UI_LevelResult__players");
        game.Until(() => game.Shows("AnyKey/Hint"));
        game.Press(Key.Left);
        game.Press(Key.Enter);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.Settle();
        game.Press(Key.Enter);
        game.UntilNoScreen(Name_UI.UI_PopConfirm);
        game.Settle();
        game.Press(Key.Enter);
        game.Until(() => !game.Shows("Report"), seconds: 5);
    }

    [Fact]
    public void Any_key_leads_from_a_co_op_victory_to_the_city_and_presses_nothing_on_its_way()
    {
        using RealGame game = new("veteran");
        Pad pad = new("Pad");
        Pads.Attach(pad);
        game.Sample("UI_LevelResult__players");
        List<string> pressed = [];
        Interface.Choosing += chosen => pressed.Add(chosen.Name);
        game.Until(() =>
        {
            foreach (Key key in (Key[])[Key.Space, Key.Enter, Key.E]) game.PressAtOnce(key);
            game.Press(pad, PadButton.Action1);
            return !game.IsOpen(Name_UI.UI_LevelResult);
        });
        Assert.Empty(pressed);
        game.UntilCity();
    }

    [Fact]
    public void What_cannot_be_taken_back_takes_an_arrow_more()
    {
        using RealGame game = new("veteran");
        Pad pad = new("Pad");
        Pads.Attach(pad);
        FriendManager friends = Singleton<FriendManager>.Get();
        int friend = friends.ListFriend[0].friend_id;
        Ask();
        game.PressUntil(Key.Enter, () => !game.IsOpen(Name_UI.UI_PopConfirm));
        Ask();
        game.Until(() =>
        {
            game.Press(pad, PadButton.Action1);
            return !game.IsOpen(Name_UI.UI_PopConfirm);
        });
        Assert.True(friends.IsFriend(friend));
        Ask();
        game.Press(Key.Right);
        game.Press(Key.Right);
        game.Press(Key.Enter);
        game.Until(() => !friends.IsFriend(friend));

        void Ask()
        {
            UI_PopPlayerInfo.Open(friend, null);
            game.Click("Unfriend");
            game.UntilScreen(Name_UI.UI_PopConfirm);
        }
    }

    /// <summary>Whoever still fights presses everything.</summary>
    [Theory]
    [InlineData("UI_Respawn", "GiveUp")]
    [InlineData("UI_LevelResult__lost", "Tip0/Go")]
    [InlineData("UI_ClearanceLevelResult__failed", "Again")]
    [InlineData("UI_GroupRisk_levelEnd", "Quit")]
    [InlineData("UI_PopConfirm", "No")]
    [InlineData("UI_ItemReward", "Content/Button")]
    [InlineData("UI_RewardShow", "Ok")]
    public void What_comes_by_itself_is_seen_before_it_is_answered(string sample, string button)
    {
        using RealGame game = new("veteran");
        string screen = sample.Split("__")[0];
        Pad pad = new("Pad");
        Pads.Attach(pad);
        Gallery.Show(sample);
        game.Until(() => game.IsOpen(screen) && game.Shows(button));
        double seen = game.Platform.Seconds;
        pad.Post(PadButton.Action2, true);
        while (game.Platform.Seconds < seen + 0.7)
        {
            Vector2 place = game.MiddleOf(ScreenSearch.Find(button)[0]);
            PressEverything(true, place);
            PressEverything(false, place);
        }
        game.Seconds(0.5);
        pad.Post(PadButton.Action2, false);  // held since the fight
        game.Seconds(0.5);
        Assert.True(game.IsOpen(screen), game.Explain("still open"));

        game.Press(pad, PadButton.Action1);
        game.UntilNoScreen(screen);

        void PressEverything(bool down, Vector2 place)
        {
            foreach (Key key in (Key[])[Key.Space, Key.E, Key.Enter, Key.Escape]) Input.PostKey(key, down);
            pad.Post(PadButton.Action1, down);
            Input.PostTouch(0, down ? TouchPhase.Began : TouchPhase.Ended, place);
            game.Frames();
        }
    }

    [Fact]
    public void What_a_press_opens_is_answered_at_once()
    {
        using RealGame game = new("newcomer");
        game.Click("Menu");
        game.Click("GoSetting");
        game.UntilScreen(Name_UI.UI_Setting);
        Assert.False(Interface.IsDeaf);
        game.PressAtOnce(Key.Escape);
        game.UntilNoScreen(Name_UI.UI_Setting);
    }
}
