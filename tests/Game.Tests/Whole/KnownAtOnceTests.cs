/*
 * Each test starts a real game with its own server, does one thing by a click, a callback or a
 * server message, and then compares what the client shows with what it showed before or with what
 * the server holds. Settle, Until and UntilScreen stand between the deed and the check, because
 * the answer takes some frames to arrive. Small local functions such as Seen or LineAtServer read
 * the state afresh at each call, so the same reading serves before and after. Where a test signs
 * in again, that comes last, to compare the immediate state with a freshly loaded one.
 */
using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

/// <summary>
/// What a player has just done is known everywhere at once, not only after the next sign-in. Each case is one such deed.
/// </summary>
public sealed class KnownAtOnceTests
{
    const int Square = 1;

    /// <summary>
    /// Throws no error of its own for an id without a row: the null goes on to the caller.
    /// </summary>
    static T Row<T>(int id) where T : class, DataBase, new() => Singleton<DataHub>.Get().GetData<T>(id)!;

    [Fact]
    public void A_month_card_from_the_bag_counts_for_exchanges_rewards_and_dots()
    {
        const int MonthCard = 407, Stamina = 3;
        using RealGame game = new("veteran");
        game.OnServer(static call => Server.Items.Give(call, [new Server.Reward(MonthCard, 1)]));
        // The gift was made on the server, so the client has to ask for the item before it can
        // offer it for use.
        game.Bag.Request_Package__getItem(MonthCard, static () => { });
        game.Settle();
        Assert.Equal((6, false), Seen());
        UI_Tooltip_use.Offer(MonthCard);
        game.Click("Use");
        game.Settle();
        Assert.Equal((14, true), Seen());

        // Pairs the exchange limit for stamina with the dot of the month card. One use has to move
        // both, from (6, false) to (14, true), without a new sign-in.
        static (int, bool) Seen() =>
            (UI_Tooltip_exchange.GetExchangeLimit(Row<GameData_ItemExchange>(Stamina)),
                Daily.Dot(HintUIManager.HINT_LEAF_PATH_ROLE_EVERYDAY2__MONTH_CARD));
    }

    [Fact]
    public void A_new_buddys_face_is_a_portrait_to_choose()
    {
        const int Shards = 3104, Needed = 30;
        using RealGame game = new("newcomer");
        game.OnServer(static call => Server.Items.Give(call, [new Server.Reward(Shards, Needed)]));
        game.Bag.Request_Package__getItem(Shards, static () => { });
        game.Settle();
        // Counted after the shards have come and before they are used, so that the one portrait
        // more can come from nothing but the use.
        int before = game.Bag.ListPlayerPortraitAndFrame.Count;
        UI_Tooltip_use.Offer(Shards);
        game.UntilScreen<UI_Tooltip_use>(Name_UI.UI_Tooltip_use).CB_use();
        game.Settle();
        // Copied to an array, because the list is read again after the next sign-in and the two
        // readings are compared.
        int[] now = [.. game.Bag.ListPlayerPortraitAndFrame.Select(static row => row.id)];
        Assert.Equal(before + 1, now.Length);
        game.SignInAgain();
        // Both sides are sorted: the same ids must be there, but their order may differ between
        // the running client and a fresh sign-in.
        Assert.Equal(now.Order(), game.Bag.ListPlayerPortraitAndFrame.Select(static row => row.id).Order());
    }

    [Fact]
    public void A_new_name_stands_on_the_seat_of_a_room()
    {
        using RealGame game = new("veteran");
        game.UntilGate();
        _ = Singleton<MultiGroupPlayManager>.Get();
        UI_Rename dialog = game.Open<UI_Rename>();
        dialog.uiLable_input.Value = "ソラ";
        dialog.CB_comfirm();
        // The room is made after the rename is confirmed, so its seat has to carry the new name
        // from the start.
        game.UntilToast(Name_FloatText.RenameSucceed);
        game.Sample("UI_GVETeam__create");
        game.Click("Confirm");
        UI_GVETeam_TeamRoom room = game.UntilScreen<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom);
        // The loading screen shows the same records.
        game.Until(() => room.Callback_getCurrentPlayer() is [{ name: "ソラ" }]);
    }

    [Fact, Logs("connect failed")]
    public void A_lost_connection_comes_back_to_the_chosen_chat_line()
    {
        using RealGame game = new("veteran");
        game.UntilGate();
        Assert.True(Chat.ChangeGateLine(2));
        game.Until(static () => Chat.LineID == 2);
        // Closed from the server's side, so the client meets it as a loss and not as a departure
        // of its own.
        game.Server.Run(world => world.Gate.Find(game.Master.UserID)!.Connection!.Close());
        // The loss must be seen before the return. Waiting for a line alone could be met at once
        // by the old connection, and nothing would have been tested.
        game.Until(() => LineAtServer() is null);
        game.Until(() => LineAtServer() is not null);
        Assert.Equal((2, 2), (LineAtServer(), Chat.LineID));

        // The world is read inside Run and the result carried out in a captured variable. It is
        // null while the gate doesn't know the player.
        int? LineAtServer()
        {
            int? line = null;
            game.Server.Run(world => line = world.Gate.Find(game.Master.UserID)?.Line);
            return line;
        }
    }

    [Fact]
    public void Others_see_the_player_where_he_stands()
    {
        using RealGame game = new("veteran");
        game.UntilGate();
        game.Enter(1101);
        Singleton<CharacterManager>.Get().Target!.Stop();  // as the entrance of a boss does
        LevelSwitchMgr.QuitLevel(true);
        game.UntilCity();
        AssertSeen();

        GLMisc.CityTeleport(Row<GameData_Teleport>(2));
        game.Seconds(2);
        AssertSeen();

        // Gives the last movement time to reach the server, then compares the server's position
        // with that of the hero on screen. Half a unit of difference is allowed.
        void AssertSeen()
        {
            game.Seconds(1);
            game.Settle();
            Protocol.Vector3? place = null;
            game.Server.Run(world => place = world.Gate.Find(game.Master.UserID)!.Motion.CurPos);
            // Makes sure that he is back in the city first; positions from two different worlds
            // could agree by chance.
            Assert.Equal(Square, game.Worlds.CurrentWorldID);
            Assert.InRange(game.Hero.BindChar!.Distance(new Vector3(place!.X, place.Y, place.Z)), 0, 0.5f);
        }
    }

    [Fact]
    public void The_menus_figure_wears_the_light_of_an_awakening()
    {
        using RealGame game = new("veteran");
        game.Click("Menu");
        UI_City city = UIMgr.GetUI<UI_City>(Name_UI.UI_City)!;
        // Taken before the character screen opens. The city's window is kept, but its model is
        // looked up anew in Lights, so the check also holds if the figure is replaced.
        string before = Lights();
        game.Click("GoCharacter");
        game.UntilScreen(Name_UI.UI_Character);
        game.Hero.UpdateAwakenLevel(5);
        game.Close(Name_UI.UI_Character);
        game.Until(() => Lights() != before);

        string Lights() =>
            string.Join(' ',
                city.uiScript_modelUI.Model!.Object.GetComponentsBelow<CommonEffect>()
                    .Select(static effect => effect.Object.Name));
    }

    [Fact]
    public void Challenges_that_are_met_together_are_told_one_after_the_other_and_not_under_a_new_rank()
    {
        using RealGame game = new("newcomer");
        game.Seconds(6);
        ProtoData_ClearanceListLevel[] met =
            [.. ((int[])[10001, 10002, 10003]).Select(static id => new ProtoData_ClearanceListLevel { id = id, s = 3 })];
        // Three challenges arrive in one message, handed straight to the parser, so their notices
        // have to queue.
        game.Master.ClearanceSubSystem.ProtoParse_ClearanceList(null,
            [new ProtoData_ClearanceListLevelData { level = 1, arr = met }], false);
        Dictionary<string, double> seconds = [];
        // Adds up, by the name on the notice, how long it was visible with no level-up window
        // open. It ends when three names have been seen and the notice has closed.
        game.Until(() =>
        {
            if (UIMgr.GetUI<UI_ClearanceNotify>(Name_UI.UI_ClearanceNotify) is { IsVisible: true } notice
                && !game.IsOpen(Name_UI.UI_ClearanceLevelUp))
            {
                // True once, in the frame where the second name first appears: the line after next
                // adds that name, which makes the count 2. The level-up window therefore opens
                // right over the second notice.
                if (seconds.Count == 1 && !seconds.ContainsKey(notice.uiLabel_name.Text))
                    UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ClearanceLevelUp);
                seconds[notice.uiLabel_name.Text] = seconds.GetValueOrDefault(notice.uiLabel_name.Text)
                    + game.Platform.SecondsPerFrame;
            }
            return seconds.Count == 3 && !game.IsOpen(Name_UI.UI_ClearanceNotify);
        });
        // Time spent under the level-up window isn't counted, so a notice that ran out beneath it
        // would fall short of 3 seconds here.
        Assert.All(seconds.Values, static shown => Assert.True(shown > 3, $"{shown} s"));
    }

    [Fact]
    public void The_players_own_card_has_his_rating_and_his_look()
    {
        using RealGame game = new("veteran");
        UI_PopPlayerInfo.Open(game.Master.UserID, null);
        UI_PopPlayerInfo card = game.UntilScreen<UI_PopPlayerInfo>(Name_UI.UI_PopPlayerInfo);
        Assert.EndsWith($" {game.Master.CompositeValueSubSystem.GetCompositeValue(0, 0)}", card.uiLabel_compositeValue.Text);
        Assert.Equal((game.Hero.Avatar!.Data!.name, true),
            (card.uiLabel_nowAvatar.Text, card.uiTexture_nowAvatar.Texture != null));
    }

    [Fact]
    public void A_banner_leads_to_its_own_event()
    {
        using RealGame game = new("veteran");
        List<CSV_business> events = UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameEvent)
            .FindAll(static row => row.gotoUI.Length == 0);
        List<CSV_business> news = UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameAnnounce)
            .FindAll(static row => row.gotoUI.Length == 0);
        // Two events and then one piece of news, so the window has to move its choice within one
        // type of page and also from one type to the other.
        foreach (CSV_business wanted in events.TakeLast(2).Concat(news.TakeLast(1)))
        {
            UI_Banner.CallBack_gotoBusiness(wanted);
            UI_Announce window = game.UntilScreen<UI_Announce>(Name_UI.UI_Announce);
            game.Settle();
            // Compared with a list of one, so a second row left chosen fails as surely as a wrong
            // one.
            Assert.Equal([wanted.id],
                window.uiCtrl_left.Rows.Where(static row => row.uiObj_choose.Active).Select(static row => row.BusinessId));
            game.Close(Name_UI.UI_Announce);
        }
    }

    [Fact]
    public void A_story_levels_result_waits_for_a_slow_server()
    {
        // Declared before the game because TimePasses refers to it. While it is null the pattern
        // is false, and the link itself is made once the game exists.
        LosingLink? link = null;
        using RealGame game = new("veteran") { TimePasses = () => link is { Holds: true } };
        // The inner using ends the link before the game is disposed.
        using (link = new())
        {
            game.Enter(102);
            link.Holds = true;
            Levels.Purge();
            // Ten seconds pass with the link held. The level must still be 102 with no result
            // open; once the link lets go, the result has to come by itself.
            game.Seconds(10);
            Assert.Equal((102, false), (Levels.Run.LevelId, game.IsOpen(Name_UI.UI_LevelResult)));
            link.Holds = false;
            game.UntilResult();
        }
    }

    [Fact]
    public void A_claimed_step_leaves_the_list_of_tasks_where_it_stands()
    {
        using RealGame game = new("veteran");
        UI_Task window = game.Open<UI_Task>();
        window.CB_archieve();
        game.Settle();
        ScrollView view = window.UiScriptTaskStepList.uiScrollView;
        // Scrolled away from the start, so that a list which jumps back when it is rebuilt gives
        // itself away.
        view.MoveBy(new System.Numerics.Vector2(-1200, 0));
        game.Frames(3);
        string seen = Seen();
        UIMgr.CmdUI<UICmd_UI_Task__StepComplete>.Send("");
        game.Frames(3);
        Assert.Equal(seen, Seen());

        // Holds the scroll position and the titles from left to right, so a jump, a lost card and
        // a changed order all show. Sorting by place makes the order of the objects in the tree
        // irrelevant.
        string Seen() => $"{view.Position.X} " + string.Join(' ', window.Object.GetComponentsBelow<UIComponent_stepSlot>()
            .OrderBy(static card => card.Transform.Position.X).Select(static card => card.uiLabel_taskTitle.Text));
    }

    [Fact]
    public void A_shared_buddy_shows_his_own_skills_and_is_there_again_afterwards()
    {
        const int Tsubaki = 7;
        using RealGame game = new("veteran");
        // The link describes a buddy the player owns too, but at level 58. The sheet has to show
        // the values of the link, not his own.
        ChatLinks.Follow(ChatHyperLinkData_buddy.GetSendString(game.Master.BuddySubSystem.GetBuddy(Tsubaki), 58, 5,
            1620, 14980, 107, 61200, 15200));
        UI_Character sheet = game.UntilScreen<UI_Character>(Name_UI.UI_Character);
        string name = sheet.uiLabel_name.Text;
        sheet.CB_previewSkill();
        UI_Character_skill_video preview = game.UntilScreen<UI_Character_skill_video>(Name_UI.UI_Character_skill_video);
        // The expected skill is taken from the player's own buddy of the same ID and compared with
        // the first button of the preview.
        Skill first = game.Master.BuddySubSystem.GetBuddy(Tsubaki)!.BindChar!.SkillSystem.Selected[0]!;
        Assert.Equal(first.RawData.name, preview.uiCtrl_buttonList.Rows[0].uiLabel_btnSelect.Text);
        game.Close(Name_UI.UI_Character_skill_video);
        game.Settle();
        // The preview must hand the sheet back unchanged, still with the name read before and the
        // level 58 of the link.
        Assert.Equal((name, "58"), (sheet.uiLabel_name.Text, sheet.uiLabel_level.Text));
    }
}
