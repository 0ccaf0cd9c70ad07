using Member = Kazro.Client.Net.ProtoData_Guild__guildMember_info1;

namespace Kazro.Client.Ui;

/// <summary>A member of a guild. Chosen, the row shows what the player may do about him.</summary>
public sealed class UIComponent_guildMember : PlayerRow
{
    public const int _MORE_HEIGHT_WHILE_CHOOSED = -80;
    const int _LENGTH_ONLINE_CHOOSED = 180, _LENGTH_ONLINE_NOT_CHOOSED = 100;
    const int DaysCounted = 30;

    public HitBox uiCollider;
    public SceneObject uiObj_flagMaster, uiObj_flagViceMaster, uiObj_flagMember, uiObj_online, uiObj_offline, uiObj_choosed;
    public Label uiLabel_scoreWeek, uiLabel_scoreTotal, uiLabel_compositeValue, uiLabel_offTime;
    public Sprite uiSprite_lineOnline, uiSprite_lineOffline;
    public SceneObject uiObj_btnBeVice, uiObj_btnNotVice, uiObj_btnBeMaster, uiObj_btnBeKick, uiObj_btnKickMaster;
    public Grid uiGrid_buttons;

    public bool IsChoosed => uiObj_choosed.Active;

    static UI_Guild_pageMyInfo? Page => UI_Guild.Shown?.uiScript_pageMyInfo;

    public static bool IsOnline(Member member) => member.loginTime > 0 && member.loginTime > member.offTime;

    /// <summary>How long somebody has been away, in its largest unit.</summary>
    public static string GetOffTimeText(DateTime now, DateTime off) => (now - off) switch
    {
        { Ticks: <= 0 } => "",
        { TotalHours: < 1 } away => StrangerText.Format("Code_UI_HowMineBefore", Math.Max(1, away.Minutes)),
        { TotalDays: < 1 } away => StrangerText.Format("Code_UI_HowHourBefore", away.Hours),
        { TotalDays: <= DaysCounted } away => StrangerText.Format("Code_UI_HowDayBefore", away.Days),
        _ => Localization.Get("Code_UI_HowMonBefore"),
    };

    public override void Reset()
    {
        base.Reset();
        SetChoosed(false);
    }

    public void Init(Member entry, bool enableMemberClick)
    {
        uiCollider.IsOn = enableMemberClick;
        ShowPlayer(entry.user_id, entry.portrait, entry.box);
        ShowName(entry.user_name);
        uiLabel_scoreWeek.Text = $"{entry.score}";
        uiLabel_scoreTotal.Text = $"{entry.score_total}";
        uiLabel_compositeValue.Text = $"{entry.comval}";
        uiObj_online.Active = IsOnline(entry);
        uiObj_offline.Active = !IsOnline(entry);
        uiLabel_offTime.Text = GetOffTimeText(Misc.GetServerTime_dt(), Misc.Timestamp2DateTime(entry.offTime));
        // ranks show only to who has one
        refresh_classStatus(UI_Guild.MyGuild is null ? 0 : (EnumGuildMemberClass)entry.purview);
    }

    public void SetChoosed(bool isChosen)
    {
        uiObj_choosed.Active = isChosen;
        uiSprite_lineOnline.Height = uiSprite_lineOffline.Height = isChosen ? _LENGTH_ONLINE_CHOOSED : _LENGTH_ONLINE_NOT_CHOOSED;
        if (!isChosen) return;
        uiGrid_buttons.Arrange();
        Singleton<PlayerManager>.Get().GetPlayerAsync(UserId, null);  // a conversation can only begin with somebody who is known
    }

    public int GetMoreHeight() => IsChoosed ? _MORE_HEIGHT_WHILE_CHOOSED : 0;

    public void DoClick()
    {
        if (UserId != -1 && UserId != Singleton<PlayerManager>.Get().Master.UserID)
            UI_Guild.Shown?.CallBack_memberChoosed(UserId);
    }

    public void CB_info() => UI_PopPlayerInfo.Open(UserId, null);
    public void CB_chat() => UI_Chat.TalkTo(UserId, UserName);
    public void CB_beVice() => Confirm("UI_Guild__changeClassVM", static id => Page?.CallBack_memberBeVice(id));
    public void CB_notVice() => Confirm("UI_Guild__changeClassNVM", static id => Page?.CallBack_memberNotVice(id));
    public void CB_beMaster() =>
        Confirm("UI_Guild__changeClassM", static id => Page?.CallBack_memberBeMaster(id), prefersNo: true);
    public void CB_kick() => Page?.CallBack_memberKick(UserId, UserName);
    public void CB_kickMaster() => Page?.CallBack_memberKickMaster(UserId);

    void Confirm(string question, Action<int> yes, bool prefersNo = false)
    {
        int userId = UserId;  // the row may show another member by the time of the yes
        UI_PopConfirm.Ask(StrangerText.Format(question, UserName), () => yes(userId), prefersNo);
    }

    void refresh_classStatus(EnumGuildMemberClass rank)
    {
        uiObj_flagMaster.Active = rank == EnumGuildMemberClass.Master;
        uiObj_flagViceMaster.Active = rank == EnumGuildMemberClass.ViceMaster;
        uiObj_flagMember.Active = rank == EnumGuildMemberClass.Member;
        bool playerLeads = UI_Guild.MyRank == EnumGuildMemberClass.Master;
        uiObj_btnBeVice.Active = playerLeads && rank == EnumGuildMemberClass.Member;
        uiObj_btnNotVice.Active = playerLeads && rank == EnumGuildMemberClass.ViceMaster;
        uiObj_btnBeMaster.Active = playerLeads && rank != EnumGuildMemberClass.Master;
        uiObj_btnBeKick.Active = UI_Guild.IsOfficer && rank != EnumGuildMemberClass.Master;
        uiObj_btnKickMaster.Active = rank == EnumGuildMemberClass.Master && MayImpeach();
    }

    /// <summary>When all who rank above the player have been away for long.</summary>
    static bool MayImpeach() =>
        Page?.uiCtrl_member is { } members && members.IsMasterOffManyDay()
        && (UI_Guild.MyRank == EnumGuildMemberClass.ViceMaster
            || UI_Guild.MyRank == EnumGuildMemberClass.Member && members.IsAllViceMasterOffManyDay());
}
