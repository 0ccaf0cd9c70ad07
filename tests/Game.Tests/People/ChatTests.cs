using Kazro.Protocol;
using static Kazro.Game.Tests.People;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Game.Tests;

public sealed class ChatTests : IDisposable
{
    const int Stranger = 777;

    readonly RealGame _game = new("veteran");

    public ChatTests() => _game.UntilGate();

    public void Dispose() => _game.Dispose();

    int Me => _game.Master.UserID;

    [Fact]
    public void What_is_typed_passes_the_rules_in_their_order()
    {
        ChatInput input = _game.Open<UI_Chat>().uiScript_input;
        (string Typed, string? Sent, string Refusal)[] cases =
        [
            ("[[-]#3|7|Name|5]", "*3|7|Name|5]", ""),
            ("[\u200B#5|12] [ff0000]red[-]", "*5|12] red", ""),
            ("[emo1][emo2][emo3]", "[emo1][emo2][emo3]", ""),
            ("[emo1][emo2][emo3][e[-]mo4]", null, Name_FloatText.MaxEmoji),
            (new string('あ', 85), new string('あ', 85), ""),
            (new string('あ', 85) + "a", null, Name_FloatText.WordsTooLong),
            ("[00ff00][-]", null, ""),
        ];
        foreach ((string typed, string? sent, string refusal) in cases)
        {
            _game.Seconds(3.1);
            input.uiInput.Value = typed;
            Assert.Equal(sent, input.Take(isShare: false));
            Assert.Equal(refusal == "" ? "" : Localization.Get(refusal), Toast);
            Assert.Equal(refusal == "" ? "" : typed, input.uiInput.Value);
        }
        // One that was too long is sent as soon as it is short enough.
        _game.Seconds(3.1);
        input.uiInput.Value = new string('あ', 86);
        Assert.Null(input.Take(isShare: false));
        input.uiInput.Value = "short";
        Assert.Equal("short", input.Take(isShare: false));
        _game.Seconds(2.8);
        input.uiInput.Value = "too soon";
        Assert.Null(input.Take(isShare: false));
        Assert.Equal(Localization.Get(Name_FloatText.ChatLimitSend), Toast);
        Assert.Equal("too soon", input.uiInput.Value);
    }

    [Fact, Logs("connect failed")]
    public void What_is_sent_on_a_lost_line_stays_where_it_was_typed()
    {
        const string Line = "まだいる？";
        UI_Chat window = _game.Open<UI_Chat>();
        _game.Server.Run(world => world.Gate.Cut(Me));
        _game.Until(static () => !IsConnected());
        window.uiScript_input.uiInput.Value = Line;
        window.CB_chatSend();
        _game.UntilToast("UI_Chat__noConnection");
        window.CallBack_insertShareItem(new ProtoData_Item(172, 3, 1, 1, 0, 0, 0, 0, 0));
        Assert.Equal(Line, window.uiScript_input.uiInput.Value);
        _game.Open<UI_Guild>().uiScript_pageMyInfo.CB_askMore();
        Assert.Equal(Localization.Get("UI_Chat__noConnection"), Toast);
        _game.Until(IsConnected);
        window.CB_chatSend();
        _game.Until(static () => Chat.GetLineMessage().Exists(static line => line.Content == Line));

        static bool IsConnected() => Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate);
    }

    [Theory, InlineData("まだいる？"), InlineData(""), Logs("connect failed", "Request Error")]
    public void Who_writes_when_the_server_is_gone_answers_by_Enter_whether_to_connect_again(string line)
    {
        InputField field = _game.Open<UI_Chat>().uiScript_input.uiInput;
        _game.Click("ChatText");
        _game.Type(line);
        using LosingLink web = new() { IsCut = true };
        _game.Server.Run(world => world.Gate.Cut(Me));
        _game.UntilScreen(Name_UI.UI_PopConfirm);
        web.IsCut = false;
        _game.Press(Key.Enter);  // out of the field
        _game.Press(Key.Enter);
        _game.UntilNoScreen(Name_UI.UI_PopConfirm);
        Assert.Equal(line, field.Value);
    }

    [Fact]
    public void After_a_line_the_next_is_typed_at_once()
    {
        InputField field = _game.Open<UI_Chat>().uiScript_input.uiInput;
        _game.Click("ChatText");
        foreach (Action send in (Action[])[() => _game.Click("Send"), () => _game.Press(Key.Enter)])
        {
            _game.Seconds(3.1);
            _game.Type("first");
            send();
            Assert.Equal("", field.Value);
            _game.Press(Key.E);
            _game.Type("next");
            Assert.Equal("next", field.Value);
            _game.Click("Emoji");
            _game.Click("UIComponent_emoji_1");
            _game.Type("!");
            _game.Click("Emoji");
            _game.Press(Key.Escape);
            _game.Type("?");
            Assert.Equal("next[emo1]!?", field.Value);
            field.Value = "";
        }
        _game.Press(Key.Escape);
        foreach (string panel in (string[])["Emoji", "Share"])
        {
            _game.Click(panel);
            _game.Press(Key.Escape);  // closes that first
        }
        Assert.True(!Interface.IsTyping && _game.IsOpen(Name_UI.UI_Chat));
        _game.Press(Key.Escape);
        _game.UntilNoScreen(Name_UI.UI_Chat);
    }

    [Fact]
    public void Links_read_back_and_short_ones_give_their_defaults()
    {
        Assert.Equal("0|101|3|2|5|0|7|0|0|0",
            ChatHyperLinkData_item.GetSendString(ChatHyperLinkData_item.GetItemFromString("0|101|3|2|5|0|7|0|0|0")));
        Assert.Equal((-1, 1, 1, 1, 1, 0, 0, 0), ChatHyperLinkData_buddy.GetBuddyInfoFromString("2|1|2|3|4|5|6|7"));
        Assert.Equal((7, "a|b", 5),
            ChatHyperLinkData_guildInvite.GetGuildInviteFromString(ChatHyperLinkData_guildInvite.GetSendString(7, "a|b", 5)));
        Assert.Equal((0, "", 0), ChatHyperLinkData_guildInvite.GetGuildInviteFromString("3|x"));
        Assert.Equal((1L << 40, 9),
            ChatHyperLinkData_gveInvite.GetRoomInviteFromString(ChatHyperLinkData_gveInvite.GetSendString(1L << 40, 9)));
        Assert.All((string[])["7|1", "-1|2", ""],
            static payload => Assert.Equal(EnumHyperLinkType.END, ChatHyperLinkDataBase.GetType(payload)));
        string boss = $"[10F0F0]{Localization.Get("UI_Guild__guildBossOpenTitle")}[-]";
        Assert.Equal($"a{boss}b{boss}[#5|2]", UIComponent_chat.formatChatContent("a[#5|1]b[#5|1][#5|2]", out _));
        Assert.Equal("a[#5|1", UIComponent_chat.formatChatContent("a[#5|1", out _));
        // Made-up ids lead nowhere.
        foreach (string payload in (string[])["0|999999|1|1|1|0|0|0|0|0", "1|999|1", "2|999|1|1|1|1|1|1|1", "4|1|999999", "5|0"])
            ChatLinks.Follow(payload);
        Assert.DoesNotContain(UIMgr.GetUIOpenedOrPrepareOpen(),
            static screen => screen is Name_UI.UI_Tooltip_item or Name_UI.UI_Character or Name_UI.UI_Guild);
    }

    [Fact]
    public void A_shared_item_comes_back_as_a_link_that_shows_it()
    {
        _game.Seconds(3.1);
        _game.Open<UI_Chat>().CallBack_insertShareItem(new ProtoData_Item(172, 3, 1, 1, 0, 0, 0, 0, 0));
        _game.Click("Link");
        _game.UntilScreen(Name_UI.UI_Tooltip_item);
    }

    [Fact]
    public void Six_rows_show_any_conversation_and_stay_where_the_reader_is()
    {
        UICtrl_Chat__message list = _game.Open<UI_Chat>().uiCtrl_Msg;
        for (int i = 0; i < 130; i++) Hear(CHAT_TYPE.Line, Stranger, $"{i}");
        Assert.Equal((100, "30"), (Chat.GetLineMessage().Count, Chat.GetLineMessage()[0].Content));
        Assert.Equal([.. Enumerable.Range(124, 6).Select(static i => ($"{i}", 80f + (129 - i) * 160))],
            Shown(row => row.Transform.LocalPosition.Y));

        list.uiScrollView.MoveBy(new System.Numerics.Vector2(0, -1000));
        _game.Frames(2);
        List<(string, float)> before = Shown(row => MathF.Round(row.Transform.Position.Y, 3));
        Hear(CHAT_TYPE.Line, Stranger, new string('長', 80));
        Assert.Equal(before, Shown(row => MathF.Round(row.Transform.Position.Y, 3)));

        // A row that had words shows none for an empty line.
        list.ResetPanelPosition();
        Hear(CHAT_TYPE.Line, MessageData_client.SystemId, "");
        Assert.Equal("", list.Rows.MaxBy(static row => row.Index)!.uiObj_System.uiLabel_text.Text);

        List<(string, float)> Shown(Func<UIComponent_chat, float> y) =>
            [.. list.Rows.OrderBy(static row => row.Index).Select(row => (row.Line!.Content, y(row)))];
    }

    [Fact]
    public void Private_lines_are_marked_kept_and_follow_a_friendship()
    {
        int asking = Friends.RequestLists[0].user_id, friend = Friends.ListFriend[0].friend_id;
        for (int i = 0; i < 45; i++) Hear(CHAT_TYPE.Person, asking, $"{i}'); --", Me);
        Hear(CHAT_TYPE.Person, friend, "やあ", Me);
        Assert.True(Chat.IsPrivateHaveNewMessage(asking) && Chat.IsFriendHaveNewMessage(friend)
            && !Chat.IsPrivateHaveNewMessage(friend));
        Assert.Equal([asking], Chat.GetPrivatePeerMessageUser());

        UI_RequestAddFriend.Proto_Friend__requestBeFriend(asking, "");
        _game.Until(() => Friends.IsFriend(asking));
        Assert.True(Chat.IsFriendHaveNewMessage(asking) && !Chat.IsPrivateHaveNewMessage(asking));
        Friends.DeleteFriend(asking);
        _game.Settle();
        Assert.True(!Chat.IsFriendHaveNewMessage(asking) && Chat.IsPrivateHaveNewMessage(asking));

        _game.SignInAgain();
        _game.UntilGate();
        Assert.Equal((30, "15'); --"), (Chat.GetPeerMessage(asking).Count, Chat.GetPeerMessage(asking)[0].Content));
    }

    [Fact]
    public void A_private_talk_goes_on_when_its_partner_becomes_a_friend()
    {
        int partner = Friends.RequestLists[0].user_id;
        UI_Chat.TalkTo(partner, "");
        UI_Chat window = _game.UntilScreen<UI_Chat>(Name_UI.UI_Chat);
        UI_RequestAddFriend.Proto_Friend__requestBeFriend(partner, "");
        _game.Until(() => Friends.IsFriend(partner));
        Hear(CHAT_TYPE.Person, partner, "やあ", Me);
        Hear(CHAT_TYPE.Person, Friends.ListFriend.Find(friend => friend.friend_id != partner)!.friend_id, "別の話", Me);
        Hear(CHAT_TYPE.Person, Me, "どうも", partner);
        Assert.Equal(["やあ", "どうも"],
            window.uiCtrl_Msg.Rows.OrderBy(static row => row.Index).Select(static row => row.Line!.Content));
        Assert.False(Chat.IsFriendHaveNewMessage(partner));
    }

    [Fact]
    public void A_mark_goes_out_when_its_lines_are_shown_and_not_before()
    {
        int[] friends = [.. Friends.ListFriend.Select(static friend => friend.friend_id).Take(2)];
        int[] strangers = [.. Friends.RequestLists.Select(static request => request.user_id).Take(2)];
        foreach (int person in friends.Concat(strangers)) Hear(CHAT_TYPE.Person, person, "やあ", Me);
        int invited = _game.Ask<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl()).LIST![^1].user_id;
        Hear(CHAT_TYPE.Person, Me, "部屋へどうぞ", invited);
        Assert.False(Chat.IsPrivateHaveNewMessage(invited));

        UI_ChatBubble bubbles = _game.Open<UI_ChatBubble>();
        bubbles.uiChatBubble_portraitList.CallBack_chooseBubble(strangers[0], "");
        _game.Close(Name_UI.UI_ChatBubble);
        foreach (int person in (int[])[friends[1], strangers[1]])
        {
            UI_Chat.TalkTo(person, "");
            _game.UntilScreen<UI_Chat>(Name_UI.UI_Chat);
            Assert.Equal(person, UI_Chat.Shown!.GetNowTalkingUserId());
        }
        Assert.Equal([true, false, true, false],
            friends.Select(Chat.IsFriendHaveNewMessage).Concat(strangers.Select(Chat.IsPrivateHaveNewMessage)));
    }

    [Fact]
    public void What_a_blocked_player_has_said_to_all_goes()
    {
        int loud = Friends.RequestLists[0].user_id;
        UI_Chat window = _game.Open<UI_Chat>();
        Hear(CHAT_TYPE.Line, loud, "うるさい");
        Hear(CHAT_TYPE.Line, Friends.ListFriend[0].friend_id, "静か");
        Assert.Contains("うるさい", Seen());
        Singleton<BlackListManager>.Get().AddBlackList(loud, "");
        _game.Settle();
        Assert.Contains("静か", Seen());
        Assert.DoesNotContain("うるさい", Seen());

        IEnumerable<string> Seen() => window.uiCtrl_Msg.Rows.Select(static row => row.Line!.Content);
    }

    [Fact]
    public void All_talents_of_a_buddy_fit_into_a_link()
    {
        Buddy buddy = _game.Master.BuddySubSystem.Main!;
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Talent> talents);
        int[] own = [.. talents.Where(talent => talent.buddyId == buddy.ID).Select(static talent => talent.ID)];
        buddy.Talent.RefreshData(own);
        _game.Seconds(3.1);
        _game.Open<UI_Chat>().CallBack_insertShareTalent(buddy);
        _game.Click("Link");
        UI_Character_talent map = _game.UntilScreen<UI_Character_talent>(Name_UI.UI_Character_talent);
        List<int> shared = [];
        string line = Chat.GetLineMessage().FindLast(line => line.SrcUserId == Me)!.Shown;
        ChatHyperLinkData_talent.GetTalentInfoFromString(ChatHyperLinkDataBase.FindPayload(line), shared);
        Assert.Equal((91, true), (shared.Count, map.IsAlive()));
    }

    [Theory, Logs("Request Error")]
    [InlineData("/user/friend/offlinemsg")]  // the answer never came
    [InlineData("/user/mail/list")]  // the line broke just after it
    public void A_line_that_has_waited_comes_once_with_its_portrait_whenever_the_line_breaks(string lost)
    {
        int sender = Friends.ListFriend[0].friend_id, portrait = 0;
        _game.Server.Run(world =>
        {
            portrait = world.Database.Player(sender).Profile.portrait;
            for (int i = 0; i < 2; i++)  // twice the same, in the same second
            {
                Server.Friends.Keep(world.Database.Player(Me),
                    new Server.Friends.OfflineLine((int)CHAT_TYPE.Person, "誰か", sender, "またね", 1));
            }
        });
        using (LosingLink web = new())
        {
            web.HeldRoute = lost;
            web.Holds = true;
            Chat.Proto_getOffLineMessage();
            Singleton<MailManager>.Get().Refresh(null);
            _game.Until(() => web.IsHeld);
            _game.Restart();
        }
        _game.Arrive();
        _game.UntilGate();
        _game.SignInAgain();
        _game.UntilGate();
        _game.Settle();
        Assert.Equal([portrait, portrait], Chat.GetPeerMessage(sender).Select(static line => line.HeadIcon));
        Assert.True(portrait > 0);
    }

    [Fact]
    public void A_line_that_has_come_waits_no_longer()
    {
        int sender = Friends.ListFriend[0].friend_id;
        _game.Server.Run(world => Server.Friends.Keep(world.Database.Player(Me),
            new Server.Friends.OfflineLine((int)CHAT_TYPE.Person, "誰か", sender, "またね", 1)));
        Chat.Proto_getOffLineMessage();
        _game.Settle();
        Assert.Single(Chat.GetPeerMessage(sender));
        _game.Server.Run(world => Assert.Empty(world.Database.Player(Me).Part<Server.Friends.Circle>().lines));
    }

    [Fact]
    public void A_flood_is_banned_from_the_world_chat_until_the_server_lifts_it()
    {
        for (int i = 0; i < 25; i++) Chat.SendChatMessage("flood");
        _game.Until(Chat.TellIfBanned);
        _game.SignInAgain();
        _game.Until(Chat.TellIfBanned, "still banned");
        _game.Open<UI_Guild>().uiScript_pageMyInfo.CB_askMore();
        Assert.NotEqual(Localization.Get("UI_Guild__inviteChatSend"), Toast);
        Chat.SendGuildChatMessage("ここは大丈夫", UI_Guild.MyGuild!.id);
        _game.Until(() => Chat.GetGuildMessage(UI_Guild.MyGuild.id).Count > 0);

        _game.Days(0.01);
        _game.Live(1);
        _game.UntilToast(Name_FloatText.TitleUnBanChat);
        UI_Guild.Shown!.uiScript_pageMyInfo.CB_askMore();  // the refused one hasn't used up the five minutes
        _game.Until(() => Chat.GetLineMessage().Exists(static line => line.Content.StartsWith("[#3|")));
    }

    [Fact]
    public void Broadcasts_take_turns_in_the_ticker()
    {
        UI_Broadcast ticker = SceneSingleton<UI_Broadcast>.Get()!;
        _game.Until(() => !ticker.uiObj_Root.Active);  // the city has news of its own
        Chat.GetLineMessage().Clear();
        Signals.Find<Signal_Chat__ClientBroadcast>()!("A", 2);
        Signals.Find<Signal_Chat__ClientBroadcast>()!("B", 0);
        string runs = "";
        _game.Frames();
        _game.Until(() =>
        {
            // The city's own news may come between.
            string text = ticker.uiobj_BroadcastInfo.Text;
            if (text is "A" or "B" && !runs.EndsWith(text)) runs += text;
            return !ticker.uiObj_Root.Active;
        }, seconds: 60);
        Assert.Equal("ABA", runs);
        Assert.Equal(2, Chat.GetLineMessage().Count(static line => line.IsSystemMessage() && line.Content is "A" or "B"));
    }

    [Fact]
    public void The_line_field_changes_the_line_or_goes_back()
    {
        UI_Chat__pageWorld page = _game.Open<UI_Chat>().uiPage_world;
        foreach ((string typed, int line) in ((string, int)[])[("abc", 1), ("2", 2)])
        {
            page.uiInput.Value = typed;
            page.CallBack_lineInputSubmit();
            _game.Until(() => Chat.LineID == line && page.uiInput.Value == $"{line}");
        }
    }

    [Fact]
    public void Somebody_far_away_gets_a_place_in_the_bubble_chat()
    {
        int far = 0;
        _game.Server.Run(world => far = world.Database.Common.Part<Server.Society.Folk>().accounts.Values.First());
        UI_ChatBubble window = _game.Open<UI_ChatBubble>();
        Assert.False(UIMgr.GetUI<UI_City>(Name_UI.UI_City)!.uiObj_Means.Active);
        Hear(CHAT_TYPE.Bubble, far, "おーい", Me);
        UICtrl_privateChatList partners = window.uiChatBubble_portraitList.uiCtrl_privateChatList;
        _game.Until(() => partners.Rows.Any(row => row.UserId == far && row.uiObj_newMessage.Active));
        partners.Rows.First(row => row.UserId == far).DoClicked();
        _game.Say("[#5|1]はーい");
        _game.Until(() => window.uiCtrl_Msg.Rows.Count == 2);
        Assert.Equal("*5|1]はーい", Chat.GetBubbleMessage(far)[1].Content);
        Assert.False(Chat.IsBubbleHaveNewMessage(far));
        _game.Close(Name_UI.UI_ChatBubble);
        _game.Until(static () => UIMgr.GetUI<UI_City>(Name_UI.UI_City)!.uiObj_Means.Active);
    }

    [Fact]
    public void A_group_is_founded_talked_in_and_dissolved()
    {
        _game.Sample("UI_Chat__groups");
        UI_Chat window = UI_Chat.Shown!;
        UI_Chat__pageGroup page = window.GetComponentBelow<UI_Chat__pageGroup>()!;
        _game.Until(() => page.uiObj_nowGroup.Active);
        int group = GLMisc.ToInt(page.uiLabel_nowGroupId.Text);
        page.SendInputMessage("集合！");
        _game.Until(() => Chat.GetGroupMessage(group).Count == 1);
        Hear(CHAT_TYPE.Group, Stranger, "older", group, time: 1);
        page.Refresh();  // brings the first line again
        _game.Until(() => window.uiCtrl_Msg.Rows.Count > 0);
        Assert.Equal(["older", "集合！"], Chat.GetGroupMessage(group).Select(static line => line.Content));

        page.uiCtrl_groupMember.RefreshData(new Dictionary<int, int> { [Me - 3] = 0, [Me] = 1, [Me - 5] = 0 }, []);
        Assert.Equal([Me, Me - 5, Me - 3], page.uiCtrl_groupMember.Rows.Select(static row => row.UserId));

        _game.Click("Group1");
        UI_Chat_createGroup dialog = _game.UntilScreen<UI_Chat_createGroup>(Name_UI.UI_Chat_createGroup);
        foreach ((string name, string refusal) in ((string, string)[])
            [("", Name_FloatText.NoGroupName), ("八文字ちょうどだ", Name_FloatText.FailCreateGroup_longName),
                ("a b", Name_FloatText.FailCreateGroup_errorName)])
        {
            dialog.uiInput_createName.Value = name;
            dialog.CB_create();
            Assert.Equal(Localization.Get(refusal), Toast);
        }
        _game.Close(Name_UI.UI_Chat_createGroup);
        _game.Click("Leave");
        _game.Yes();
        _game.Until(() => !page.uiObj_nowGroup.Active);

        // Groups and guilds are stored apart.
        _game.SignInAgain();
        Assert.NotNull(UI_Guild.MyGuild);
    }

    [Fact]
    public void Simulated_players_talk_in_a_room_and_a_link_leads_back_into_one()
    {
        _game.Sample("UI_Chat__team");
        MultiGroupPlayManager rooms = Singleton<MultiGroupPlayManager>.Get();
        string link = ChatHyperLinkData_gveInvite.GetSendString(rooms.TeamID, rooms.NowDungeonId);
        _game.Say("よろしく");
        _game.Until(() => Chat.GetTeamMessage(rooms.TeamID).Exists(line => line.SrcUserId == Me));
        _game.Live(2);
        _game.Until(() => Chat.GetTeamMessage(rooms.TeamID)[^1].SrcUserId != Me && UI_Chat.Shown!.uiCtrl_Msg.Rows.Count > 1);
        ChatLinks.Follow(link);
        _game.UntilToast(Name_FloatText.InTeam, rooms.TeamID);
        _game.Close(Name_UI.UI_Chat);
        _game.Until(() => !rooms.InTeam);

        // Another player's room, as his invitation names it.
        long room = 0;
        _game.Server.Run(world =>
        {
            int host = Friends.ListFriend[0].friend_id;
            world.Gate.Rooms.Create(host, rooms.NowDungeonId, open: true, level: 1, password: "");
            room = world.Gate.Rooms.Of(host)!.Id;
        });
        link = ChatHyperLinkData_gveInvite.GetSendString(room, rooms.NowDungeonId);
        rooms.NowDungeonId = 0;
        ChatLinks.Follow(link);
        _game.Until(() => rooms.TeamID == room);

        _game.UntilScreen(Name_UI.UI_GVETeam_TeamRoom);
        _game.CloseAll();
        _game.Until(() => !rooms.InTeam);
        _game.Server.Run(world => world.Gate.Rooms.WentAway(Friends.ListFriend[0].friend_id));
        ChatLinks.Follow(link);
        _game.UntilToast(Name_FloatText.NoSuitableTeamRooom);
    }

    [Fact]
    public void Titles_are_fetched_anew_when_the_server_says_so()
    {
        const int Title = 303;
        _game.Server.Run(world =>
        {
            world.Database.Player(Me).Profile.titleId = Title;
            world.Gate.TitlesChanged();
        });
        _game.Until(() => _game.Master.TitleID == Title);
    }

    [Fact]
    public void Every_field_takes_composed_text_and_keeps_its_keys_from_the_game()
    {
        Transform figure = _game.Master.BuddySubSystem.Main!.BindChar!.ActiveModel!.Transform;
        System.Numerics.Vector3 place = figure.Position;
        foreach (string sample in (string[])["UI_ChatBubble", "UI_Chat__private", "UI_Chat__addFriend",
            "UI_Chat_createGroup", "UI_RequestAddFriend",
            "UI_Rename", "UI_Guild__search", "UI_Guild__create", "UI_GuildChangeName", "UI_GuildChangeAnnounce"])
        {
            _game.Sample(sample);
            List<string> open = UIMgr.GetUIOpenedOrPrepareOpen();
            InputField[] fields = [.. SceneSingleton<GUIRoot>.Get()!.Object.GetComponentsBelow<InputField>()
                .Where(static field => field.Kind == InputKind.Any)];
            Assert.NotEmpty(fields);
            foreach (InputField field in fields)
            {
                field.Value = "";
                field.IsSelected = true;
                foreach (Key key in (Key[])[Key.W, Key.Space, Key.E]) _game.Press(key, 0.3);
                Input.PostComposition("にほん", 3);
                _game.Press(Key.Enter);
                Assert.Equal((sample, "にほん", ""), (sample, field.Label!.Text, field.Value));
                Input.PostComposition("", 0);
                _game.Type("日本");
                Assert.Equal((sample, "日本", place), (sample, field.Value, figure.Position));
            }
            Assert.Equal(open, UIMgr.GetUIOpenedOrPrepareOpen());
        }
    }
}
