using NOTIFY_TYPE = Kazro.Protocol.NOTIFY_TYPE;

namespace Kazro.Client.Ui;

// The short notices that the server pushes beside the chat, each handed to whom it concerns.
public sealed partial class MessageManager
{
    /// <summary>The account was signed in elsewhere.</summary>
    public static void DuplicateLogin9012() => ApiServerErrorHandler.AskToRestart("FloatText__server9012");

    public void Network_NotifyMsgReceived(GATE_SC_NotifyMsg? body)
    {
        if (body is null) return;
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        switch ((NOTIFY_TYPE)body.Type)
        {
            case NOTIFY_TYPE.Mail: online.FollowNotice(nameof(NOTIFY_TYPE.Mail), FetchMail); break;
            case NOTIFY_TYPE.Friend: processFriendNotify(body.Playload); break;
            case NOTIFY_TYPE.Kick: ApiServerErrorHandler.AskToRestart("Code_UI_title_kickOffLine"); break;
            case NOTIFY_TYPE.ChatBan: Ban(body.Playload); break;
            case NOTIFY_TYPE.ChatUnban: Unban(body.Playload); break;
            case NOTIFY_TYPE.DuplicateLogin: DuplicateLogin9012(); break;
            case NOTIFY_TYPE.HireComplete:
                online.FollowNotice(nameof(NOTIFY_TYPE.HireComplete), UI_TaskDelegate.FollowPosted);
                break;
            case NOTIFY_TYPE.GuildNotify: processGuildNotify(body.Playload); break;
            case NOTIFY_TYPE.TitleNotify:
                online.FollowNotice(nameof(NOTIFY_TYPE.TitleNotify), Singleton<CitySyncManager>.Get().RefreshRankData);
                break;
        }
    }

    // What was sold is told by mail, too.
    static void FetchMail()
    {
        Singleton<MailManager>.Get().Refresh(null);
        UI_Trade.Open?.FollowSale();
    }

    void Ban(string payload)
    {
        int end = GLMisc.ToInt(payload);
        _chatBanTimeStampInSec = Math.Max(1, end);
        if (payload.Length > 0 && GLMisc.InCity()) TellBan(end);
    }

    void Unban(string payload)
    {
        _chatBanTimeStampInSec = 0;
        if (payload.Length > 0 && GLMisc.InCity()) UI_FloatText.Tell(Name_FloatText.TitleUnBanChat);
    }

    static void processFriendNotify(string payload)
    {
        if (payload.Length == 0) return;
        var notice = new MessageNotify_payload();
        Parser.FillObject(notice, payload);
        Singleton<FriendManager>.Get().ProcessFriendNotify(notice.data, notice.userId);
    }

    void processGuildNotify(string payload)
    {
        if (payload.Length == 0) return;
        var notice = new MessageNotify_payload__guild();
        Parser.FillObject(notice, payload);
        var what = (GuildEvent)notice.op;
        if (what == GuildEvent.Joined && UI_Chat.Shown?.NowPage != UI_Chat.EnumChatPage.Guild)
            HintObject_Guild__newMemberOrBossOpen.NewMember();
        if (what == GuildEvent.Applied && UI_Guild.IsOfficer)
        {
            Singleton<GameOnlineManager>.Get().FollowNotice(nameof(GuildEvent.Applied),
                UI_Guild_pageMyInfo__joinRequest.Proto_Guild__joinRequestList);
        }
        foreach (int userId in notice.receiver_list ?? [])
        {
            Singleton<GameOnlineManager>.Get().Quietly(() => Singleton<PlayerManager>.Get().GetPlayerAsync(userId, player =>
            {
                if (UI_Guild.MyGuild is { } guild)
                {
                    ReceiveSystemLine(CHAT_TYPE.Guild, guild.id,
                        UI_Guild_pageMyInfo__log.GetGuildLogText(player.Name, notice.op, notice.purview));
                }
            }));
            if (userId == MasterId) TakeOwnGuildEvent(what);
        }
    }

    static void TakeOwnGuildEvent(GuildEvent what)
    {
        if (what == GuildEvent.Left && UI_Guild.MyGuild is not null) UI_FloatText.Say("UI_Guild__kickOut");
        if (what == GuildEvent.Joined) UI_FloatText.Say("UI_Guild__inviteAgree");
        Singleton<GameOnlineManager>.Get().FollowNotice($"{nameof(NOTIFY_TYPE.GuildNotify)}{what}", () =>
        {
            if (UI_Guild.Shown is { } window) window.BeginInit();
            else UI_Guild.Proto_Guild__myGuildInfo(null, false);
            if (what is GuildEvent.Joined or GuildEvent.Left) UI_Guild.Proto_Task_getList();
        });
    }

    static void Network_blackMsg(GATE_SC_ChatBlackMsg body)
    {
        switch ((ERRORCODE)body.Result)
        {
            case ERRORCODE.GateChatBlackList: UI_FloatText.Tell(Name_FloatText.InBlackList); break;
            case ERRORCODE.GateChatBanPersionChat: UI_FloatText.Tell(Name_FloatText.NoPrivate); break;
            case ERRORCODE.GateChatMaxOfflineMsg: UI_FloatText.Tell(Name_FloatText.OffLineFull); break;
        }
    }
}
