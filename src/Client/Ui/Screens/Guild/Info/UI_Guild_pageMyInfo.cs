namespace Kazro.Client.Ui;

/// <summary>The player's guild: its facts, its members, and all that his rank lets him do.</summary>
public sealed class UI_Guild_pageMyInfo : GuildPage
{
    const float SecondsBetweenInvitations = 300;

    public Label uiLabel_name, uiLabel_id, uiLabel_lv, uiLabel_master, uiLabel_member, uiLabel_score, uiLabel_weekCost,
        uiLabel_exp, uiLabel_announce;
    public Sprite uiSprite_icon;
    public ProgressBar uiBar_exp;
    public Panel uiPanel_announce;
    public SceneObject uiObj_memberList, uiObj_btnSalary;
    /// <summary>What only the master and vice masters may do.</summary>
    public SceneObject[] uiArrObj_officerButtons = [];
    public UICtrl_guildMember uiCtrl_member;
    public UI_Guild_pageMyInfo__joinRequest uiScript_joinRequest;
    public UI_Guild_pageMyInfo__donate uiScript_donate;
    public UI_Guild_pageMyInfo__log uiScript_log;
    public UI_Guild_pageMyInfo__changeIcon uiScript_changeIcon;

    readonly SingleRequest _wage = new();

    public override void Init()
    {
        uiObj_memberList.Active = true;
        uiCtrl_member.ClearComponent();
        uiScript_joinRequest.Object.Active = uiScript_donate.Object.Active = uiScript_log.Object.Active =
            uiScript_changeIcon.Object.Active = false;
        if (UI_Guild.MyGuild is not { } guild) return;
        refresh_guildInfo(guild);
        proto_Guild__guildMember(resetPanel: true);
    }

    public override void BeginDay()
    {
        if (UI_Guild.MyGuild is not { } guild) return;
        refresh_guildInfo(guild);
        uiScript_donate.BeginDay();
    }

    public void CallBack_memberChoosed(int userId) => uiCtrl_member.CallBack_setChoosed(userId);

    public void CallBack_memberBeVice(int userId) => Appoint(userId, EnumGuildMemberClass.ViceMaster);
    public void CallBack_memberNotVice(int userId) => Appoint(userId, EnumGuildMemberClass.Member);
    public void CallBack_memberBeMaster(int userId) => Appoint(userId, EnumGuildMemberClass.Master);

    public void CallBack_memberKick(int userId, string userName)
    {
        if (!IsAnother(userId)) return;
        UI_PopConfirm.Ask(StrangerText.Format("UI_Guild__kickConfirm", userName),
            () => Ask<Proto_Guild__guildKick>(Proto_Guild__guildKick.GetUrl(), _ =>
            {
                uiCtrl_member.CallBack_removeUserId(userId);
                ShowMemberCount();
            }, RefreshMembers, userId), prefersNo: true);
    }

    public void CallBack_memberKickMaster(int userId)
    {
        if (IsAnother(userId))
        {
            UI_PopConfirm.Ask(Localization.Get("UI_Guild__kickMasterConfirm"),
                () => Ask<Proto_Guild__replaceMaster>(Proto_Guild__replaceMaster.GetUrl(), _ => Window!.BeginInit(), userId),
                prefersNo: true);
        }
    }

    public void CB_leaveGuild()
    {
        if (UI_Guild.Membership is null) return;
        bool leads = UI_Guild.MyRank == EnumGuildMemberClass.Master;
        if (leads && uiCtrl_member.GetCount() > 1)
        {
            UI_PopConfirm.Tell(Localization.Get("UI_Guild__masterLeaveConfirm"));
            return;
        }
        string question = leads ? "UI_Guild__lastLeaveConfirm" : "UI_Guild__leaveConfirm";
        UI_PopConfirm.Ask(Localization.Get(question), Leave, prefersNo: true);
    }

    public void CB_salary() => _wage.Send<Proto_Guild__getSalary>(Proto_Guild__getSalary.GetUrl(), body =>
    {
        if (UI_Guild.Membership is { } membership) membership.wage_count++;
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        Bag.UpdateData_numIncrease(body.DATA);
        if (body.DATA is { Length: > 0 }) Belongings.ShowReceived(body.DATA);
        if (Window is not null) GLMisc.SetButtonEnable(uiObj_btnSalary, false, true);
    });

    /// <summary>Invites all who read the world chat.</summary>
    public void CB_askMore()
    {
        MessageManager chat = Singleton<MessageManager>.Get();
        if (MessageManager.TellIfCutOff() || chat.TellIfBanned()) return;
        if (!GLMisc.IsTimeIntervalOk_careAboutKey($"{nameof(UI_Guild_pageMyInfo)}_{nameof(CB_askMore)}",
            SecondsBetweenInvitations))
        {
            UI_FloatText.Say("UI_Guild__inviteChatSendTooSoon");
        }
        else if (UI_Guild.MyGuild is { } guild)
        {
            chat.SendChatMessage(
                ChatHyperLinkDataBase.Wrap(ChatHyperLinkData_guildInvite.GetSendString(guild.id, guild.name, guild.lvl)));
            UI_FloatText.Say("UI_Guild__inviteChatSend");
        }
    }

    public void CB_guildChat()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat);
        UIMgr.CmdUI<UICmd_UI_Chat__OpenGuildChat>.Send();
    }

    public void CB_changeName() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GuildChangeName);
    public void CB_changeAnnounce() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GuildChangeAnnounce);
    public void CB_guildLog() => uiScript_log.Open();
    public void CB_joinRequest() => uiScript_joinRequest.Open();
    public void CB_donate() => uiScript_donate.Open();

    public void CB_changeIcon()
    {
        uiObj_memberList.Active = false;
        uiScript_changeIcon.Open();
    }

    static bool IsAnother(int userId) => userId >= 0 && userId != Singleton<PlayerManager>.Get().Master.UserID;

    static void Leave() => ServerRequest.Send<Proto_Guild__leaveGuild>(Proto_Guild__leaveGuild.GetUrl(), static _ =>
    {
        UI_Guild.Proto_Task_getList();
        if (UI_Guild.Shown is { } window) window.BeginInit();
        else UI_Guild.Proto_Guild__myGuildInfo(null, false);
    });

    void refresh_guildInfo(ProtoData_Guild__myGuildInfo_guild guild)
    {
        uiSprite_icon.Source = GuildLook.Icon(guild.icon);
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_announce, 0);
        uiLabel_name.Text = StrangerText.Plain(guild.name);
        uiLabel_announce.Text = StrangerText.Plain(guild.note);
        uiLabel_id.Text = $"{guild.id}";
        uiLabel_lv.Text = GuildLook.Level(guild.lvl);
        uiLabel_score.Text = $"{guild.score}";
        uiLabel_weekCost.Text = StrangerText.Format("UI_Guild__weekCostScore",
            GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_SORT_SCORE));
        GuildLook.ShowExperience(uiLabel_exp, uiBar_exp);
        foreach (SceneObject button in uiArrObj_officerButtons) button.Active = UI_Guild.IsOfficer;
        Singleton<PlayerManager>.Get().GetPlayerAsync(guild.admin, master =>
        {
            if (Window is not null && master.UserID == UI_Guild.MyGuild?.admin)
                uiLabel_master.Text = StrangerText.Plain(master.Name);
        });
        GLMisc.SetButtonEnable(uiObj_btnSalary, UI_Guild.Membership!.wage_count == 0, true);
    }

    void proto_Guild__guildMember(bool resetPanel)
    {
        if (UI_Guild.MyGuild is not { } guild) return;
        Ask<Proto_Guild__guildMember>(Proto_Guild__guildMember.GetUrl(), body =>
        {
            if (body.DATA is null) return;
            body.FillClientData();
            if (resetPanel) uiCtrl_member.ResetPanelPosition();
            uiCtrl_member.RefreshData(body.DATA.memberlist, enableMemberClick: true);
            ShowMemberCount();
        }, guild.id, UI_Guild_pageRank.DEFAULT_MEMBER_PAGE_INDEX, UI_Guild_pageRank.DEFAULT_MEMBER_PAGE_NUMBER);
    }

    void ShowMemberCount() => uiLabel_member.Text = GuildLook.Members(uiCtrl_member.GetCount(), UI_Guild.MyGuild?.lvl ?? 0);

    void Appoint(int userId, EnumGuildMemberClass rank)
    {
        if (!IsAnother(userId)) return;
        Ask<Proto_Guild__changeGuildMemberClass>(Proto_Guild__changeGuildMemberClass.GetUrl(), _ =>
        {
            if (rank == EnumGuildMemberClass.Master && UI_Guild.MyRank == EnumGuildMemberClass.Master)
            {
                UI_Guild.Membership!.purview = (int)EnumGuildMemberClass.Member;
                Window!.BeginInit();
            }
            else RefreshMembers();
        }, RefreshMembers, userId, (int)rank);
    }

    void RefreshMembers() => proto_Guild__guildMember(resetPanel: false);
}
