using Kazro.Game.Tests.EveryDay;
using Kazro.Protocol;
using Microsoft.Extensions.Primitives;
using static Kazro.Game.Tests.People;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Game.Tests;

public sealed class FriendTests : IDisposable
{
    readonly RealGame _game = new("veteran");

    public FriendTests() => _game.UntilGate();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_request_that_is_answered_is_the_one_that_was_asked_about()
    {
        _game.Sample("UI_Chat__addFriend");
        UICtrl_Chat__pageFriend_waitAddFriend list = UI_Chat.Shown!.uiPage_friend.uiCtrl_waitAcceptFriend;
        ProtoData_Friend_getRequestList first = Friends.RequestLists[0];
        ProtoData_Friend_getRequestList second = Friends.RequestLists[1];
        list.Rows.First().CB_clickAccept();
        list.RemoveRequestItem(first.user_id);  // the row shows the second one now
        _game.Yes();
        Assert.True(Friends.IsFriend(first.user_id) && !Friends.IsFriend(second.user_id));
        Assert.Equal([second.user_name], list.Rows.Select(static row => row.uiLabel_name.Text));

        // A simulated player asks after some minutes, and is seen at once.
        _game.Live(300);
        _game.Until(() => list.Rows.Count() == 2);
    }

    [Fact]
    public void A_request_that_leads_nowhere_says_why_but_not_to_one_who_is_blocked()
    {
        const int Most = 50;
        int me = _game.Master.UserID, friend = Friends.ListFriend[0].friend_id, other = 0;
        int[] free = [.. _game.Ask<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl()).LIST!.Select(
            static one => one.user_id)];
        Change(free[0], (player, _) => player.Profile.simulated = false);
        Assert.Equal([-10250, 1, -10251], [Apply(friend), Apply(free[0]), Apply(free[0])]);
        Change(free[0], (_, circle) => circle.blocked.Add(me));
        Assert.Equal(1, Apply(free[0]));
        Change(free[1], static (_, circle) => Fill(circle));
        Assert.Equal(-10249, Apply(free[1]));
        Change(me, static (_, circle) => Fill(circle));
        Assert.Equal(-10248, Apply(free[2]));

        // A request that finds the list full waits until there is room.
        other = Friends.RequestLists[0].user_id;
        Assert.Equal(3, Accept().type);
        Change(me, static (_, circle) => circle.friends.RemoveAt(Most - 1));
        Assert.Equal(2, Accept().type);

        int Apply(int player) =>
            _game.Ask<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl(), player, "").RESULT;
        ProtoData_Friend__acceptRequest Accept() =>
            _game.Ask<Proto_Friend__acceptRequest>(Proto_Friend__acceptRequest.GetUrl(), true, other).FRIEND_DATA!;
        void Change(int player, Action<Server.Player, Server.Friends.Circle> change) =>
            _game.Server.Run(
                world => change(world.Database.Player(player), world.Database.Player(player).Part<Server.Friends.Circle>()));
        static void Fill(Server.Friends.Circle circle)
        {
            while (circle.friends.Count < Most) circle.friends.Add(new Server.Friends.Friend { id = circle.friends.Count + 1 });
        }
    }

    [Fact]
    public void A_new_friend_shows_what_he_shows_after_the_next_start()
    {
        int stranger = _game.Ask<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl()).LIST![0].user_id;
        _game.Open<UI_Chat>().CB_switchFriend();
        _game.Ask<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl(), stranger, "");
        _game.Until(() => Friends.IsFriend(stranger));
        Assert.Contains(UI_Chat.Shown!.uiPage_friend.uiCtrl_friendList.Rows, row => row.UserId == stranger);
        (int, int, int) now = Seen();
        _game.SignInAgain();
        Assert.Equal(Seen(), now);

        (int, int, int) Seen()
        {
            ProtoData_Friend_Info friend = Friends.ListFriend.Find(friend => friend.friend_id == stranger)!;
            return (friend.portrait, friend.box, friend.comval);
        }
    }

    [Fact, Logs("connect failed")]
    public void Who_accepts_while_the_connection_is_lost_is_a_friend_when_it_is_back()
    {
        int stranger = _game.Ask<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl()).LIST![0].user_id;
        int asking = Friends.RequestLists[0].user_id;
        UI_Chat chat = _game.Open<UI_Chat>();
        chat.CB_switchFriend();
        _game.Settle();
        _game.Server.Run(world =>
        {
            world.Gate.Find(_game.Master.UserID)!.Connection!.Close();
            Server.Friends.Circle circle = world.Database.Player(_game.Master.UserID).Part<Server.Friends.Circle>();
            foreach (int id in (int[])[stranger, asking]) circle.friends.Add(new Server.Friends.Friend { id = id });
        });
        _game.Until(() => Friends.IsFriend(stranger));
        _game.Settle();
        Assert.Contains(chat.uiPage_friend.uiCtrl_friendList.Rows, row => row.UserId == stranger);
        Assert.DoesNotContain(Friends.RequestLists, request => request.user_id == asking);
    }

    [Fact]
    public void Who_accepts_while_the_list_of_friends_is_on_its_way_stays_in_it()
    {
        int stranger = _game.Ask<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl()).LIST![0].user_id;
        using LosingLink web = new() { HeldRoute = "/friend/list", Holds = true };
        bool hasCome = false;
        Friends.Proto_getFriendList(false, () => hasCome = true);
        _game.Until(() => web.IsHeld);
        _game.Server.Run(world => Server.Friends.Ask(
            new Server.Call(world, _game.Master.UserID), world.Database.Player(stranger), ""));
        _game.Until(() => Friends.IsFriend(stranger));
        web.Holds = false;
        _game.Until(() => hasCome);
        Assert.True(Friends.IsFriend(stranger));
    }

    [Fact]
    public void Who_signs_in_while_the_list_of_friends_is_on_its_way_is_shown_as_there()
    {
        ProtoData_Friend_Info Friend() => Friends.ListFriend[^1];
        int friend = Friend().friend_id;
        Tell(FRIEND_STATUS.Offline);
        _game.Until(() => !Friend().IsOnline);
        _game.Settle();
        using LosingLink web = new() { HeldRoute = "/friend/list", Holds = true };
        bool hasCome = false;
        Friends.Proto_getFriendList(false, () => hasCome = true);
        _game.Until(() => web.IsHeld);
        Tell(FRIEND_STATUS.Online);
        _game.Until(() => Friends.ListFriend.TrueForAll(static one => one.IsOnline));
        web.Holds = false;
        _game.Until(() => hasCome);
        Assert.All(Friends.ListFriend, static one => Assert.True(one.IsOnline));
        Assert.Equal(1, web.Count);  // however many come and go meanwhile, it isn't asked for again

        // As the gate does when he comes and goes.
        void Tell(FRIEND_STATUS status) => _game.Server.Run(world =>
        {
            Server.Profile profile = world.Database.Player(friend).Profile;
            (profile.loginTime, profile.offTime) = status == FRIEND_STATUS.Online ? (3, 2) : (1, 2);
            world.Gate.Send(_game.Master.UserID, Cmd.GateScFriendStatus,
                new GATE_SC_FriendStatus { Status = (int)status, UserIDs = { friend } });
        });
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_friendship_answers_the_requests_of_both_and_each_can_ask_anew_after_it(bool isSavedEarlier)
    {
        int me = _game.Master.UserID, other = Friends.RequestLists[0].user_id;
        _game.Server.Run(world =>
        {
            world.Database.Player(other).Profile.simulated = false;
            Server.Friends.Apply(As(me, other));
            Server.Friends.Answer(As(me, other));
            Assert.Empty(RequestsTo(other));
            if (isSavedEarlier) RequestsTo(other).Add(new Server.Friends.Request(me, "", 1));
            Server.Friends.Delete(As(me, other));
            Server.Friends.Apply(As(me, other));
            Server.Friends.Apply(As(other, me));

            List<Server.Friends.Request> RequestsTo(int player) =>
                world.Database.Player(player).Part<Server.Friends.Circle>().requests;
            Server.Call As(int player, int friend) => new(world, player, [],
                new Dictionary<string, StringValues> { ["friendId"] = $"{friend}", ["type"] = "2", ["message"] = "" });
        });
    }

    [Fact]
    public void A_gift_is_returned_and_a_friendship_ends_on_the_card()
    {
        _game.Open<UI_Chat>().CB_switchFriend();
        UI_Chat chat = UI_Chat.Shown!;
        UIComponent_chat_friend row = chat.uiPage_friend.uiCtrl_friendList.Rows[0];
        int friend = row.UserId, points = GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_FRIENDCOIN);
        row.CB_clickSend();
        _game.Yes();
        _game.Click("TakeGift");
        _game.Until(() => GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_FRIENDCOIN) > points);
        Assert.False(row.uiObj_btnSendFriendPoint.Active || row.uiObj_btnReceiveFriendPoint.Active);

        Assert.Equal(["Unfriend", "Talk", "Follow", "Block"], CardOf(friend));
        _game.Click("Follow");
        _game.Until(() => row.uiObj_specialInterest.Active && !_game.IsOpen(Name_UI.UI_PopPlayerInfo));
        Assert.Empty(CardOf(_game.Master.UserID));
        Assert.Equal(["Unfriend", "Talk", "Block", "Unfollow"], CardOf(friend));
        chat.uiScript_input.uiInput.Value = "Between us …";
        _game.Click("Unfriend");
        _game.Yes();
        Assert.Equal((Friends.ListFriend[0].friend_id, ""), (chat.GetNowTalkingUserId(), chat.uiScript_input.uiInput.Value));
        chat.uiPage_friend.CB_switchAddFriend();
        Assert.Equal(-1, chat.GetNowTalkingUserId());
        chat.uiScript_input.uiInput.Value = "To whom?";
        chat.CB_chatSend();
        Assert.Equal("To whom?", chat.uiScript_input.uiInput.Value);

        Assert.Contains("Block", CardOf(friend));
        _game.Click("Block");
        _game.Settle();
        _game.SignInAgain();
        Assert.DoesNotContain("Block", CardOf(friend));

        string[] CardOf(int player)
        {
            UI_PopPlayerInfo.Open(player, null);
            return [.. _game.UntilScreen<UI_PopPlayerInfo>(Name_UI.UI_PopPlayerInfo).uiArrObj_btn.Where(static b => b.Active)
                .Select(static b => b.Name)];
        }
    }

    [Fact]
    public void A_new_day_lets_friends_give_again_and_keeps_the_gifts_that_wait()
    {
        int friend = Friends.ListFriend[0].friend_id;
        _game.Ask<Proto_Friend__sendFriendPoint>(Proto_Friend__sendFriendPoint.GetUrl(), friend);
        Friends.SetSendFriendgift(friend, 1);
        _game.Days(1);
        _game.HearFromServer();
        _game.Until(() => Friends.ListFriend.Find(one => one.friend_id == friend)!.send_gift_flag == 0);
        // He gives again: one gift is taken today, the other tomorrow.
        int points = GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_FRIENDCOIN);
        for (int day = 0; day < 2; day++)
        {
            _game.Open<UI_Chat>().CB_switchFriend();
            _game.Click("TakeGift");
            _game.Settle();
            if (day == 0) _game.Ask<Proto_Friend__sendFriendPoint>(Proto_Friend__sendFriendPoint.GetUrl(), friend);
            _game.Seconds(1);
            Assert.False(_game.Shows("TakeGift"));
            _game.CloseAll();
            _game.Days(1);
            _game.HearFromServer();
        }
        Assert.Equal(0, Friends.ListFriend.Find(one => one.friend_id == friend)!.rece_gift_flag);
        Assert.True(GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_FRIENDCOIN) > points + 1);
    }

    [Fact]
    public void A_new_name_costs_one_pen_however_often_it_is_pressed_and_the_old_one_none()
    {
        const int Pen = 543;
        int pens = GLMisc.GetMyItemNumber(Pen);
        Rename(_game.Master.Name);
        Rename("七文字の名前だ", Name_FloatText.RegisterErrorLenght);
        Rename("ソラ", Name_FloatText.RenameSucceed);
        Rename("ソラ", Name_FloatText.RenameCD);
        _game.Seconds(20);
        Rename("ウミ", Name_FloatText.RenameCD);
        _game.SignInAgain();
        Assert.Equal(("ソラ", pens - 1), (_game.Master.Name, GLMisc.GetMyItemNumber(Pen)));

        void Rename(string name, string? answer = null)
        {
            UI_Rename dialog = _game.Open<UI_Rename>();
            dialog.uiLable_input.Value = name;
            dialog.CB_comfirm();
            dialog.CB_comfirm();
            if (answer != null) _game.UntilToast(answer);
            else _game.Settle();
        }
    }

    [Fact]
    public void Mails_are_read_taken_and_deleted()
    {
        _game.Server.Run(world =>
        {
            Server.Call call = new(world, _game.Master.UserID);
            call.Player.Part<Server.Mails.Mailbox>().list.Clear();
            Server.Mails.Send(call, call.Player, 2);
            Server.Mails.Send(call, call.Player, "guild", new Server.Reward(2, 500));
            call.Player.Part<Server.Mails.Mailbox>().list[0].title = new string('長', 40);
        });
        UI_Mail box = _game.Open<UI_Mail>();
        Assert.Equal(("2", "/2", new string('長', 10) + ".."),
            (_game.Text("Unread"), _game.Text("Total"), box.Rows[0]._uiobjLabel_Title.Text));
        int gold = GLMisc.GetMyItemNumber(2);
        _game.Click("UIComponent_mail_0");
        Assert.NotEmpty(box.uilanbel_Content.Text);
        _game.Click("Take");
        _game.Close(Name_UI.UI_ItemReward);
        Assert.Equal((gold + 500, 2, false), (GLMisc.GetMyItemNumber(2), box.Rows.Count, box.uiobj_GetItem.Active));

        _game.Click("TakeAll");  // the other one doesn't stay
        _game.Close(Name_UI.UI_ItemReward);
        Assert.True(box.Rows.Count == 1 && box.uiobj_BtnDelAll.Active);
        _game.Click("Delete");
        _game.Yes();
        Assert.Equal((true, "/0"), (box.uiobj_Nothing.Active, _game.Text("Total")));
    }

    [Fact]
    public void An_event_counts_stamina_and_pays_each_goal_once()
    {
        const int Cheer = 5;
        _game.Server.Run(world => Server.Items.Take(new Server.Call(world, _game.Master.UserID), (Server.ItemType.Stamina, 60)));
        UI_Announce window = _game.Open<UI_Announce>();
        UIMgr.CmdUI<UICmd_UI_Announce__centerOnBusoness>.Send(Cheer);
        IReadOnlyList<UIComponent_announce_mode2> goals = ((UI_Announce__mode2)window.uiArrScript_mode[1]).uiCtrl_list.Rows;
        Assert.Equal([("50/50", true), ("60/150", false), ("60/300", false)],
            goals.Select(static goal => (goal.uiLabel_progress.Text, GLMisc.GetButtonEnable(goal.uiObj_btnGet))));
        SceneObject dot = window.uiCtrl_left.Rows.First(static row => row.BusinessId == Cheer).uiObj_redDot;
        Assert.True(dot.Active);
        goals[0].CB_get();
        goals[0].CB_get();
        _game.Close(Name_UI.UI_ItemReward);
        Assert.True(goals[0].uiObj_got.Active && !dot.Active);
        Assert.Equal([1, 2, 3, 4, 5, 6],
            ((EnumAnnouncePageType[])[EnumAnnouncePageType.GameEvent, EnumAnnouncePageType.GameAnnounce])
                .SelectMany(UI_Announce.GetPageTypeBusiness).Select(static row => row.show_type).Distinct().Order());
    }
}
