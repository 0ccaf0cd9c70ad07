using Kazro.Protocol;
using static Kazro.Desktop.Gallery;
using static Kazro.Protocol.Body.Types;
using Screens = Kazro.Client.Ui;

namespace Kazro.Desktop;

/// <summary>The chat with its channels, and the dialogs about other players.</summary>
static class ChatSamples
{
    static MessageManager Chat => Singleton<MessageManager>.Get();
    static FriendManager Friends => Singleton<FriendManager>.Get();
    static Screens.UI_Chat Window => Screens.UI_Chat.Shown!;
    static int Me => Singleton<PlayerManager>.Get().Master.UserID;

    public static void UI_Chat()
    {
        Talk(CHAT_TYPE.Line, 0);
        Open(Name_UI.UI_Chat);
    }

    public static void UI_Chat__emoji()
    {
        UI_Chat();
        Window.uiScript_input.CB_chatEmoji();
    }

    public static void UI_Chat__system()
    {
        Signals.Find<Signal_Chat__ClientBroadcast>()?.Invoke("ギルド「[00EAFF]星読みの会[-]」がレベル5になりました！", 1);
        Open(Name_UI.UI_Chat);
        Window.CB_switchSystem();
    }

    public static void UI_Chat__guild()
    {
        Talk(CHAT_TYPE.Guild, UI_Guild.MyGuild!.id);
        Open(Name_UI.UI_Chat);
        Window.CB_switchGuild();
        Window.CB_chatMenu();
    }

    /// <summary>In a room of simulated players, which is left with the window.</summary>
    public static IEnumerator UI_Chat__team()
    {
        const int Dungeon = 801;
        MultiGroupPlayManager rooms = Singleton<MultiGroupPlayManager>.Get();
        Singleton<ActivityManager>.Get().RequestDataList(null,
            () => rooms.SendReq_joinTeamRoom(0, rooms.NowDungeonId = Dungeon, 0, ""));
        while (!rooms.InTeam) yield return null;
        yield return Settle();
        Open(Name_UI.UI_Chat);
        UIMgr.CmdUI<UICmd_UI_Chat__OpenTeamChat>.Send();
        GameMain.RunTask(LeaveAfterwards());

        IEnumerator LeaveAfterwards()
        {
            while (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Chat)) yield return null;
            rooms.SendReq_leaveTeamRoom(rooms.TeamID);
        }
    }

    public static void UI_Chat__friend()
    {
        Open(Name_UI.UI_Chat);
        Window.CB_switchFriend();
        Converse(CHAT_TYPE.Person, Friends.ListFriend[0].friend_id, Friends.ListFriend[0].user_name);
    }

    public static void UI_Chat__addFriend()
    {
        Open(Name_UI.UI_Chat);
        Window.CB_switchFriend();
        Window.uiPage_friend.CB_switchAddFriend();
    }

    public static IEnumerator UI_Chat__private()
    {
        int id = Friends.RequestLists[0].user_id;
        string name = Friends.RequestLists[0].user_name;
        Converse(CHAT_TYPE.Person, id, name);
        Singleton<PlayerManager>.Get().GetPlayerAsync(id, null);
        yield return Settle();
        Screens.UI_Chat.TalkTo(id, name);
    }

    /// <summary>The page that the window has no tab for, put into it.</summary>
    public static IEnumerator UI_Chat__groups()
    {
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.GateCsCreateChatGroup,
            new GATE_CS_CreateChatGroup { Name = "庭園の探検隊", Announcement = "星を全部そろえよう！" });
        Open(Name_UI.UI_Chat);
        Window.CB_switchPrivate();
        Window.uiPage_private.Object.Active = false;
        SceneObject page = Objects.Copy(Assets.Load<SceneObject>("Prefab/UI/UI_Chat__pageGroup")!,
            Window.uiObj_UIContent.Transform);
        Misc.SetLayer(page, Window.Object.Layer);
        foreach (Panel panel in page.GetComponentsBelow<Panel>(true)) panel.Depth += Window.DepthModifyNumber;
        page.GetComponent<UI_Chat__pageGroup>()!.Refresh(Window.uiCtrl_Msg);
        yield return Settle();
    }

    public static void UI_Chat_createGroup() => Open(Name_UI.UI_Chat_createGroup);

    public static void UI_Chat_v1()
    {
        Open(Name_UI.UI_Chat_v1);
        Say(CHAT_TYPE.Line, Friends.ListFriend[0].friend_id, "ハルカ", 0, "こんにちは[emo1]誰か協力作戦に行きませんか？");
    }

    public static void UI_ChatBubble()
    {
        Open(Name_UI.UI_ChatBubble);
        Screens.UI_ChatBubble window = Screens.UI_ChatBubble.Shown!;
        foreach (ProtoData_Friend_Info friend in Friends.ListFriend)
        {
            window.CB_addNewChatPortraitComponent(new Player
            {
                UserID = friend.friend_id,
                Name = friend.user_name,
                Portrait_headId = friend.portrait,
            });
        }
        window.uiChatBubble_portraitList.CallBack_chooseBubble(Friends.ListFriend[0].friend_id, Friends.ListFriend[0].user_name);
        Converse(CHAT_TYPE.Bubble, Friends.ListFriend[0].friend_id, Friends.ListFriend[0].user_name);
    }

    public static IEnumerator UI_CityNearPlayer()
    {
        List<Player> players = [];
        foreach (int id in Friends.ListFriend.Select(friend => friend.friend_id)
            .Concat(Friends.RequestLists.Select(request => request.user_id)))
        {
            Singleton<PlayerManager>.Get().GetPlayerAsync(id, players.Add);
        }
        yield return Settle();
        Open(Name_UI.UI_CityNearPlayer);
        UIMgr.CmdUI<UICmd_UI_CityNearPlayer__SetContent>.Send(players);
    }

    public static void UI_PopPlayerInfo() => Screens.UI_PopPlayerInfo.Open(Friends.ListFriend[0].friend_id, null);
    public static void UI_RequestAddFriend() => Screens.UI_RequestAddFriend.Open(Friends.RequestLists[0].user_id, "");
    public static void UI_Rename() => Open(Name_UI.UI_Rename);

    static void Talk(CHAT_TYPE channel, int target)
    {
        string[] lines =
        [
            "庭園のステージ、星を全部そろえるのが難しいです。最後の部屋で囲まれてしまうのですが、何かコツはありますか？",
            "これを使うと楽になるよ [#0|172|3|1|1|0|0|0|0|0]", "[#3|1|星読みの会|4]",
        ];
        foreach ((ProtoData_Friend_Info friend, string line) in Friends.ListFriend.Zip(lines))
            Say(channel, friend.friend_id, friend.user_name, target, line, friend.portrait);
        Say(channel, Me, "アオイ", target, "ありがとう！試してみます[emo1][emo7]");
    }

    static void Converse(CHAT_TYPE channel, int other, string name)
    {
        Say(channel, other, name, Me, "こんばんは。今から一緒にどうですか？",
            Friends.ListFriend.Find(friend => friend.friend_id == other)?.portrait ?? 0);
        Say(channel, Me, "アオイ", other, "いいですね[emo1]噴水の前で待っています。");
    }

    static void Say(CHAT_TYPE channel, int from, string name, int to, string text, int portrait = 0) =>
        Chat.Network_ChatMsgReceived(new GATE_SC_ChatRecvMsg
        {
            MsgData = new MessageData
            {
                Type = (int)channel,
                UserID = from,
                UserName = name,
                TargetID = to,
                Content = text,
                Headicon = portrait,
            },
        });
}
