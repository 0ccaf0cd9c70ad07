using static Kazro.Protocol.Body.Types;

namespace Kazro.Game.Tests;

/// <summary>The lobby and the room, against the local server and its simulated players.</summary>
public sealed class CoopRoomTests : IDisposable
{
    const int Easy = 801, Hard = 802;

    readonly RealGame _game = new("veteran");

    public CoopRoomTests() => _game.UntilGate();

    static MultiGroupPlayManager Rooms => Singleton<MultiGroupPlayManager>.Get();
    static int Friend => Singleton<FriendManager>.Get().ListFriend[0].friend_id;
    int Me => _game.Master.UserID;

    public void Dispose() => _game.Dispose();

    UI_GVETeam_TeamRoom UntilRoom() => _game.UntilScreen<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom);
    static bool CanStart(UI_GVETeam_TeamRoom room) =>
        room.uiObj_btnStart.Active && room.uiObj_btnStart.GetComponent<Button>()!.CanPress;

    // The key is deaf while a request is under way.
    void GoBack()
    {
        _game.Settle();
        _game.Press(Key.Escape);
    }

    long RoomOfFriend(int dungeon, string password)
    {
        long room = 0;
        _game.Server.Run(world =>
        {
            world.Gate.Rooms.Create(Friend, dungeon, open: false, level: 1, password);
            room = world.Gate.Rooms.Of(Friend)!.Id;
        });
        return room;
    }

    void BeInvited(long room) => _game.Server.Run(world =>
    {
        int token = world.Gate.Rooms.Of(Friend)!.Invitations[Me] = 7;
        world.Gate.Send(Me, Protocol.Cmd.GateScTeamInvite,
            new GATE_SC_TeamInvite { UserID = Friend, TeamID = room, Token = token });
    });

    [Fact]
    public void A_battle_that_cannot_be_reached_leaves_no_loading_screen()
    {
        Rooms.StartLoading([], [], static _ => Rooms.EnterRoom("nowhere", null), false);
        _game.UntilNoScreen(Name_UI.UI_GVETeam_Loading);
    }

    [Fact]
    public void The_maker_of_a_room_can_start_while_an_invited_partner_is_in_it_and_leaves_it_by_going_back()
    {
        _game.Sample("UI_GVETeam__create");
        _game.Click("Difficulty1");
        _game.Click("Higher");
        _game.Click("NewPassword");
        _game.Type("sesame");
        _game.Click("Confirm");
        UI_GVETeam_TeamRoom room = UntilRoom();
        _game.Server.Run(
            world => Assert.True(world.Gate.Rooms.Of(Me) is { Activity: Hard, Level: 2, Public: true, Password: "sesame" }));
        Assert.False(CanStart(room));

        _game.Click("Seat1");
        _game.Click($"UIComponent_InvitePlayer_0({Friend})/Invite");
        _game.Until(() => CanStart(room));
        GoBack();
        Assert.Equal([Me, Friend], room.Callback_getCurrentPlayer().Select(static member => member.userId));

        room.Callback_moreOperate(room.Callback_getCurrentPlayer()[1]);
        Assert.Equal([255, 30, -275], room.listCtrl_teamPlayer.Select(static seat => seat.Transform.LocalPosition.Y));
        _game.Click("Kick");
        _game.Until(() => !CanStart(room));
        Assert.Single(room.Callback_getCurrentTeam());

        GoBack();
        _game.Until(() => !Rooms.InTeam);
        _game.Server.Run(world => Assert.Null(world.Gate.Rooms.Of(Me)));
    }

    [Theory, InlineData(true, "", 3), InlineData(true, "sesame", 1), InlineData(false, "", 1)]
    public void Only_a_room_that_is_open_to_all_fills_by_itself(bool listed, string password, int members) =>
        _game.Server.Run(world =>
        {
            world.Gate.Rooms.Create(Friend, Hard, listed, level: 1, password);
            world.Database.Player(Friend).Profile.simulated = false;
            for (int second = 0; second < 30; second++) world.Gate.Rooms.Tick();
            Assert.Equal(members, world.Gate.Rooms.Of(Friend)!.Members.Count);
        });

    [Fact]
    public void A_seat_is_kept_for_one_who_was_invited_as_long_as_he_can_say_yes()
    {
        _game.Server.Run(world =>
        {
            world.Gate.Rooms.Create(Friend, Hard, open: true, level: 1, password: "");
            world.Database.Player(Friend).Profile.simulated = false;
            world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamInvite { TargetID = Me });
        });
        Assert.Equal(2, MembersAfterAWhile());
        _game.Platform.Utc += TimeSpan.FromSeconds(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GVE_INVITE_WAITTIME) + 1);
        Assert.Equal(3, MembersAfterAWhile());

        int MembersAfterAWhile()
        {
            int members = 0;
            _game.Server.Run(world =>
            {
                for (int second = 0; second < 30; second++) world.Gate.Rooms.Tick();
                members = world.Gate.Rooms.Of(Friend)!.Members.Count;
            });
            return members;
        }
    }

    [Fact]
    public void No_room_is_made_for_what_is_no_co_op_dungeon_or_above_the_rank()
    {
        _game.Server.Run(world => world.Database.Player(Me).Part<Server.Clearance.Rank>().level = 4);
        foreach (int activity in (int[])[12345, 811, Hard])
        {
            int result = 0;
            Singleton<GameOnlineManager>.Get().ApiRequest<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl(),
                (body, _) => result = body.RESULT, activity, 1, 1, "");
            _game.Until(() => result < 0);
        }
        _game.UntilToast("FloatText__server10047");
        _game.Server.Run(world => Assert.Null(world.Gate.Rooms.Of(Me)));
    }

    [Fact, Logs("Socket [")]
    public void A_lost_gate_takes_the_player_out_of_his_room_and_he_can_join_another()
    {
        _game.Sample("UI_GVETeam_TeamRoom");
        long lost = Rooms.TeamID;
        _game.Server.Run(world => world.Gate.Cut(Me));
        _game.UntilToast("UI_GVE_lostRoom");
        _game.UntilNoScreen(Name_UI.UI_GVETeam_TeamRoom);
        Assert.False(Rooms.InTeam);
        // It is gone without him, and the list is a moment behind.
        _game.Until(() => !UIMgr.GetUI<UI_GVETeam>(Name_UI.UI_GVETeam)!.uiCtrl_teamRoomList.Rows
            .Any(row => row.Object.Name.EndsWith($"({lost})", StringComparison.Ordinal)), "a new list");
        _game.Click("Join");
        UntilRoom();
    }

    [Fact]
    public void The_lead_is_handed_to_a_partner_from_the_guild_who_begins_when_the_player_is_ready()
    {
        _game.Sample("UI_GVETeam__create");
        _game.Click("Confirm");
        UI_GVETeam_TeamRoom room = UntilRoom();
        _game.Click("Seat1");
        _game.Click("UIComponent_commonLeftSwitch3_1");
        _game.Settle();
        Assert.DoesNotContain(Me, room.uiCtrl_pageInivite.uiCtrl_playerList.Rows.Select(static row => row.UserId));
        room.uiCtrl_pageInivite.uiCtrl_playerList.Rows[0].CB_invite();
        _game.Until(() => CanStart(room));
        GoBack();

        room.Callback_moreOperate(room.Callback_getCurrentPlayer()[1]);
        _game.Click("Shift");
        _game.Click("Ready");
        _game.Until(() => _game.IsOpen(Name_UI.UI_GVETeam_Loading));
    }

    [Fact]
    public void The_dungeon_chosen_in_the_lobby_is_the_one_whose_rooms_are_shown_and_made()
    {
        _game.Sample("UI_GVETeam");
        UI_GVETeam lobby = UIMgr.GetUI<UI_GVETeam>(Name_UI.UI_GVETeam)!;
        string hard = LevelRows.Find(Hard)!.name;
        _game.Click($"Dungeon_{Hard}");
        _game.Until(() => lobby.uiCtrl_teamRoomList.Rows is [var first, ..] && first.uiLabel_dungeonType.Text == hard);

        // The other one has no rooms, as the server says too late.
        int heard = 0;
        using SocketListener gate = new();
        gate.Listen<GATE_SC_TeamList>(Protocol.Cmd.GateScTeamList, _ => heard++);
        _game.Server.Run(world => world.Gate.Send(Me, Protocol.Cmd.GateScTeamList, new GATE_SC_TeamList { ActID = Easy }));
        _game.Until(() => heard > 0);
        Assert.NotEmpty(lobby.uiCtrl_teamRoomList.Rows);

        // Nor does a link into an easy room that is gone change the choice.
        ChatLinks.Follow(ChatHyperLinkData_gveInvite.GetSendString(1, Easy));
        _game.UntilToast(Name_FloatText.NoSuitableTeamRooom);
        _game.Click("Create");
        Assert.Equal(hard, lobby.uiCtrl_pageCreate.uiLabel_dungeonType.Text);
    }

    [Fact]
    public void A_hard_room_that_is_found_by_its_number_asks_for_its_password_and_stays_hard()
    {
        _game.Sample("UI_GVETeam__search");
        long number = RoomOfFriend(Hard, "sesame");
        _game.Click("Confirm");
        _game.UntilToast(Name_FloatText.TeamIDNoNull);
        _game.Click("RoomNumber");
        _game.Type($"{number}");
        _game.Click("Confirm");
        Join("wrong");
        _game.UntilToast(Name_FloatText.NoSuitableTeamRooom);
        _game.Settle();
        Assert.False(Rooms.InTeam);

        // The refusal asks for the list of rooms, which must not arrive after what the search finds.
        _game.KeepsPace = true;
        _game.Seconds(1);
        _game.KeepsPace = false;
        Rooms.SendReq_searchTeamRoom(number);
        Join("sesame");
        UI_GVETeam_TeamRoom room = UntilRoom();
        Assert.Equal((Hard, LevelRows.Find(Hard)!.name), (Rooms.NowDungeonId, room.uiLabel_dungeonName.Text));

        // Sent away, the player is in no team any more.
        _game.Server.Run(world => world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamKickOut { TaegetID = Me }));
        _game.UntilNoScreen(Name_UI.UI_GVETeam_TeamRoom);
        Assert.False(Rooms.InTeam);

        void Join(string password)
        {
            _game.Click($"UIComponent_TeamRoom_0({number})/Join");
            _game.Click("Password");
            _game.Type(password);
            _game.Click("Confirm");
        }
    }

    [Fact]
    public void An_invitation_runs_out_by_itself_and_the_next_can_be_taken_by_one_who_never_saw_the_lobby()
    {
        long number = RoomOfFriend(Hard, "sesame");
        BeInvited(number);
        _game.UntilScreen(Name_UI.UI_GVETeam_InviteTip);
        _game.Seconds(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GVE_INVITE_WAITTIME) + 1);
        Assert.False(_game.IsOpen(Name_UI.UI_GVETeam_InviteTip));

        // Going back leaves the page, and answers nothing. In the street a key does.
        _game.Open<UI_Mail>();
        BeInvited(number);
        _game.UntilScreen(Name_UI.UI_GVETeam_InviteTip);
        _game.Press(Key.Escape);
        _game.UntilNoScreen(Name_UI.UI_Mail);
        Assert.True(_game.IsOpen(Name_UI.UI_GVETeam_InviteTip));
        _game.Settle();
        _game.Press(Key.N);
        _game.UntilNoScreen(Name_UI.UI_GVETeam_InviteTip);

        BeInvited(number);
        _game.Click("Accept");
        UI_GVETeam_TeamRoom room = UntilRoom();
        Assert.Equal((number, Hard), (Rooms.TeamID, Rooms.NowDungeonId));
        Assert.All(room.Callback_getCurrentPlayer(), static member => Assert.NotEmpty(member.name));
        Assert.False(_game.IsOpen(Name_UI.UI_GVETeam_InviteTip));
    }

    [Theory, InlineData(false), InlineData(true), Logs("Socket [")]
    public void An_invitation_accepted_on_a_lost_line_can_be_accepted_when_it_is_back(bool wasFound)
    {
        bool isBack = false;
        using SocketListener gate = new();
        gate.Listen<SC_LOGIN>(Protocol.Cmd.ScLogin, _ => isBack = true);
        long number = RoomOfFriend(Hard, "sesame");
        BeInvited(number);
        _game.UntilScreen(Name_UI.UI_GVETeam_InviteTip);
        using (LosingLink web = new() { HeldRoute = "/activity/list", Holds = wasFound })
        {
            if (wasFound) Accept(() => web.IsHeld);
            _game.Server.Run(world => world.Gate.Cut(Me));
            _game.Until(static () => !Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate));
            if (!wasFound) Accept(static () => true);
            web.Holds = false;
            _game.Settle();
        }
        Assert.Equal(wasFound, !_game.IsOpen(Name_UI.UI_GVETeam_InviteTip));
        _game.Until(() => isBack);
        Accept(() => Rooms.TeamID == number);

        void Accept(Func<bool> done)
        {
            _game.Click("Accept");
            _game.Until(done);
        }
    }

    [Fact]
    public void Who_still_presses_stays_in_his_room_and_ready()
    {
        _game.Sample("UI_GVETeam__create");
        _game.PressUntil(Key.Down, static () => Interface.Selected?.Name == "Confirm");
        StillPress();
        Assert.True(Rooms.InTeam);

        BeInvited(RoomOfFriend(Easy, ""));
        _game.Server.Run(world => world.Database.Player(Friend).Profile.simulated = false);  // he begins when he likes
        _game.Click("Accept");
        _game.Until(() => _game.Shows("Ready"));
        Vector2 ready = _game.MiddleOf(ScreenSearch.Find("Ready")[0]);
        StillPress();
        Assert.True(UntilRoom().uiObj_btnCancel.Active);
        for (int i = 0; i < 10; i++)
        {
            _game.Touch(ready);
            _game.Seconds(0.4);
        }
        Assert.True(UntilRoom().uiObj_btnCancel.Active);

        int partner = Singleton<FriendManager>.Get().ListFriend[1].friend_id;
        _game.Server.Run(
            world => world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamInvite { TargetID = partner }));
        _game.Until(() => UntilRoom().Callback_getCurrentPlayer().Count == 3);
        _game.Server.Run(static world => world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamLeave()));
        _game.Until(() => CanStart(UntilRoom()));
        for (int i = 0; i < 4; i++)
        {
            _game.Touch(ready);
            _game.Seconds(0.4);
        }
        Assert.False(_game.IsOpen(Name_UI.UI_GVETeam_Loading));

        void StillPress()
        {
            for (int i = 0; i < 10; i++) _game.PressAtOnce(Key.Enter, 0.4);
            _game.Settle();
        }
    }

    [Fact]
    public void Who_leads_by_keys_can_start_with_one_press_whenever_all_are_ready()
    {
        _game.Sample("UI_GVETeam__create");
        _game.PressUntil(Key.Enter, () => Rooms.InTeam);
        UI_GVETeam_TeamRoom room = UntilRoom();
        Do(new GATE_CS_TeamInvite { TargetID = Friend }, Me);
        for (int i = 0; i < 2; i++)
        {
            _game.Until(() => CanStart(room) && Interface.Selected == room.uiObj_btnStart);
            Do(new GATE_CS_TeamActive(), Friend);
            _game.Until(() => !CanStart(room) && Interface.Selected != room.uiObj_btnStart);
            _game.Server.Run(static world => world.Gate.Rooms.SetReady(Friend));
        }
        _game.Until(() => Interface.Selected == room.uiObj_btnStart);
        _game.Press(Key.Enter);
        _game.Until(() => _game.IsOpen(Name_UI.UI_GVETeam_Loading));

        void Do(Google.Protobuf.IMessage message, int player) =>
            _game.Server.Run(world => world.Gate.Rooms.Handle(world.Gate.Find(player)!, message));
    }

    [Fact]
    public void Who_still_presses_after_inviting_a_partner_begins_nothing()
    {
        _game.Sample("UI_GVETeam__create");
        _game.PressUntil(Key.Enter, () => Rooms.InTeam);
        UI_GVETeam_TeamRoom room = UntilRoom();
        room.Callback_invite();
        _game.PressUntil(Key.Enter, () => CanStart(room));
        _game.Press(Key.Escape);
        for (int i = 0; i < 4; i++) _game.PressAtOnce(Key.Enter, 0.4);
        Assert.Equal(room.uiObj_btnStart, Interface.Selected);
        _game.Settle();
        Assert.False(_game.IsOpen(Name_UI.UI_GVETeam_Loading));

        // Nothing waits for his hands once there is nothing to begin.
        Assert.True(Interface.IsDeaf);
        _game.Server.Run(world => world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamActive()));
        _game.Until(() => !CanStart(room));
        Assert.False(Interface.IsDeaf);
    }

    [Fact]
    public void Who_still_presses_when_the_leader_leaves_invites_one_friend_and_begins_nothing()
    {
        BeInvited(RoomOfFriend(Easy, ""));
        _game.Server.Run(world => world.Database.Player(Friend).Profile.simulated = false);
        _game.Click("Accept");
        _game.PressUntil(Key.Enter, () => _game.Shows("Waiting"));
        _game.Server.Run(static world => world.Gate.Rooms.Handle(world.Gate.Find(Friend)!, new GATE_CS_TeamLeave()));
        for (int i = 0; i < 20; i++) _game.PressAtOnce(Key.Enter, 0.4);
        _game.Settle();
        Assert.False(_game.IsOpen(Name_UI.UI_GVETeam_Loading));
        Assert.Single(UntilRoom().Callback_getCurrentPlayer());

        // The next friend stays framed, whatever comes over the list.
        _game.Press(Key.Down);
        SceneObject? next = Interface.Selected;
        Assert.Equal("Invite", next?.Name);
        _game.Open<UI_Mail>();
        GoBack();
        _game.UntilNoScreen(Name_UI.UI_Mail);
        _game.Settle();
        Assert.Equal(next, Interface.Selected);
    }

    [Fact]
    public void Who_writes_to_his_team_writes_on_when_he_becomes_its_leader()
    {
        _game.Sample("UI_GVETeam_TeamRoom");
        UI_GVETeam_TeamRoom room = UntilRoom();
        _game.Click("TeamChat");
        _game.UntilScreen(Name_UI.UI_Chat);
        _game.Settle();
        _game.Server.Run(world => world.Gate.Rooms.Handle(
            world.Gate.Find(world.Gate.Rooms.Of(Me)!.Leader)!, new GATE_CS_TeamLeader { TargetID = Me }));
        _game.Until(() => room.uiObj_btnStart.Active);
        Assert.False(Interface.IsDeaf);

        // Back in the room, he sees first that he can start.
        _game.Click("Back");
        _game.UntilNoScreen(Name_UI.UI_Chat);
        Assert.True(Interface.IsDeaf);
    }

    [Fact]
    public void Buddies_swap_and_leave_their_seats_but_for_the_last_and_a_line_of_the_team_is_hinted_at()
    {
        _game.Sample("UI_GVETeam_TeamRoom");
        UI_GVETeam_TeamRoom room = UntilRoom();
        int[] were = Seated();
        Choose(0, were[2]);
        Assert.Equal([were[2], were[1], were[0]], Seated());
        Choose(2, were[0]);
        Choose(1, were[1]);
        Choose(0, were[2]);
        _game.UntilToast(Name_FloatText.CanNotMoveout);
        Assert.Equal([were[2], 0, 0], Seated());

        Singleton<MessageManager>.Get().SendTeamChatMessage("よろしく");
        _game.Until(() => room.uiObj_hint.Active);
        _game.Click("TeamChat");
        _game.Until(() => UI_Chat.Shown is { uiCtrl_Msg.Rows.Count: > 0 });
        Assert.False(room.uiObj_hint.Active);

        int[] Seated() =>
            [.. room.listCtrl_teamPlayer.Find(seat => seat.Player?.userId == Me)!.Team!.Select(static buddy => buddy?.ID ?? 0)];

        void Choose(int seat, int buddy)
        {
            room.Callback_adjustBuddy(Me, _game.Master.BuddySubSystem.GetBuddy(buddy), seat);
            _game.UntilScreen<UI_Character>(Name_UI.UI_Character).CB_Join();
            _game.Settle();
        }
    }

    [Fact]
    public void One_who_has_fallen_watches_the_others_in_turn_and_pays_once_to_come_back()
    {
        _game.Sample("UI_GVETeam_TeamRoom");
        _game.Click("Ready");
        _game.KeepsPace = true;
        _game.Until(() => DCombatFramePlayer.Current is { ClientFrame: > 0 }, seconds: 120);
        _game.KeepsPace = false;
        _game.UntilNoScreen(Name_UI.UI_GVETeam_Loading);
        int item = Singleton<DataHub>.Get().GetData<GameData_Respawn>(LevelRows.Find(Easy)!.respawnId)!.itemId;
        int held = GLMisc.GetMyItemNumber(item);
        GameMain.RunTask(TogetherSamples.Fall());
        _game.Until(() => _game.IsOpen(Name_UI.UI_WatchBattle), seconds: 20);
        UI_WatchBattle view = _game.UntilScreen<UI_WatchBattle>(Name_UI.UI_WatchBattle);
        GVEWorldBossMainMgr battle = SceneSingleton<GVEWorldBossMainMgr>.Get()!;
        Team? first = battle.GetCurrentTeam();
        string name = view.uiLabel_user.Text;
        _game.Click("NextPlayer");
        Assert.True(battle.GetCurrentTeam() != first && view.uiLabel_user.Text != name);

        _game.Until(() => view.uiObj_btnRevive.GetComponent<Button>()!.CanPress);
        view.CB_Revive();
        view.CB_Revive();
        _game.UntilNoScreen(Name_UI.UI_WatchBattle);
        _game.Until(() => _game.Shows("Pause"));
        Assert.Equal(held - 1, GLMisc.GetMyItemNumber(item));
    }
}
