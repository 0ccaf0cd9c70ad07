/*
 * Fetches the whole ranking and splits it into three slots, a list for the rest and the player's
 * own row. A tap on a place ends in CallBack_guildChoosed, which marks the guild in slots and list
 * and fetches its details. The left side shows either the ranking or the chosen guild's members;
 * which of the two is active also tells a late answer whether it is still wanted. Member list and
 * application both work on _nowChoosedGuildId.
 */
namespace Kazro.Client.Ui;

/// <summary>The ranking of all guilds; of the chosen one its details and, when asked for, its members.</summary>
public sealed class UI_Guild_pageRank : GuildPage
{
    /// <summary>As page and its size: everything at once.</summary>
    public const int DEFAULT_MEMBER_PAGE_INDEX = 0, DEFAULT_MEMBER_PAGE_NUMBER = 9999999;

    public const int TopPlaces = 3;

    /// <summary>The list below the first three is filled up with empty places.</summary>
    const int FewestListed = 2;

    public SceneObject uiObj_leftRank, uiObj_noGuild, uiObj_noNoGuild, uiObj_myGuildNone, uiObj_myRankNone, uiObj_leftMenber,
        uiObj_choosed, uiObj_joinRequest;
    public UIComponent_guildRank[] uiArrScript_rankTop3 = [];
    public UICtrl_guildRank uiCtrl_rank;
    public UIComponent_guildRank uiScript_myRank;
    public UICtrl_guildMember uiCtrl_member;
    public Label uiLable_name, uiLable_lv, uiLable_guildId, uiLable_master, uiLable_member, uiLable_score, uiLable_announce;
    public Panel uiPanel_announce;
    public Sprite uiSprite_icon;
    public UIComponent_portrait uiComponent_portrait;

    /// <summary>
    /// -1 while nothing is chosen. Fetching members and applying both require an id above 0.
    /// </summary>
    int _nowChoosedGuildId = -1;

    public override void Init()
    {
        _nowChoosedGuildId = -1;
        uiObj_noGuild.Active = uiObj_noNoGuild.Active = uiObj_myGuildNone.Active = uiObj_myRankNone.Active = false;
        uiScript_myRank.Object.Active = uiObj_choosed.Active = false;
        // Has to put the ranking in front before the fetch, because refresh_rank drops an answer
        // that finds uiObj_leftRank inactive.
        CB_guildDetailBack();
        uiCtrl_rank.ClearComponent();
        Ask<Proto_Guild__guildRank>(Proto_Guild__guildRank.GetUrl(), body => refresh_rank(body.DATA?.tops),
            DEFAULT_MEMBER_PAGE_INDEX, DEFAULT_MEMBER_PAGE_NUMBER);
    }

    public void CallBack_guildChoosed(int in_guildId)
    {
        if (in_guildId < 0) return;
        _nowChoosedGuildId = in_guildId;
        // Reads _nowChoosedGuildId, so it comes after the assignment.
        Refresh_JoinRequestButton();
        foreach (UIComponent_guildRank slot in uiArrScript_rankTop3) slot.SetChoosed(slot.GuildId == in_guildId);
        uiCtrl_rank.SetChoosed(in_guildId);
        Ask<Proto_Guild__guildInfo>(Proto_Guild__guildInfo.GetUrl(), body => ShowDetails(body.DATA), in_guildId);
    }

    /// <summary>Between the ranking and the members of the chosen guild.</summary>
    public void CB_guildDetail()
    {
        if (uiObj_leftMenber.Active) CB_guildDetailBack();
        else if (_nowChoosedGuildId > 0) ShowMembers();
    }

    public void CB_guildDetailBack()
    {
        uiObj_leftRank.Active = true;
        uiObj_leftMenber.Active = false;
    }

    public void CB_requestJoin()
    {
        // Nothing is marked as requested beforehand here; Proto_Guild__joinRequest does that once
        // the server has agreed.
        if (_nowChoosedGuildId > 0) UI_Guild.Proto_Guild__joinRequest([_nowChoosedGuildId]);
    }

    public void Refresh_JoinRequestButton() =>
        GLMisc.SetButtonEnable(uiObj_joinRequest,
            UI_Guild.MyGuild is null && !UI_Guild.ListRequestedGuildId.Contains(_nowChoosedGuildId), true);

    void refresh_rank(ProtoData_Guild__guildRankTops[]? tops)
    {
        if (tops is null || !uiObj_leftRank.Active) return;
        List<ProtoData_Guild__guildRankTops> guilds = [.. tops.Where(static guild => guild is not null)];
        uiObj_noGuild.Active = guilds.Count == 0;
        uiObj_noNoGuild.Active = guilds.Count > 0;
        // Sought before the padding. Outside a guild the id compared with is null, which equals no
        // number, so the result is -1.
        int ownPlace = guilds.FindLastIndex(static guild => guild.id == UI_Guild.MyGuild?.id);
        while (guilds.Count < TopPlaces + FewestListed) guilds.Add(new ProtoData_Guild__guildRankTops());
        // The padding to five entries makes the three slots and the slice below valid. With one
        // guild, four fillers are added: places 2 and 3 show only their numbers and the list gets
        // two empty places.
        for (int place = 0; place < TopPlaces; place++) uiArrScript_rankTop3[place].Init(guilds[place], place);
        uiCtrl_rank.RefreshData(guilds[TopPlaces..]);
        // Chooses the leader, after RefreshData because that resets the list's mark. In an empty
        // ranking the slot's GuildId is -1 and the click does nothing.
        uiArrScript_rankTop3[0].DoClick();
        uiScript_myRank.Object.Active = ownPlace >= 0;
        // The same index serves as place, so the own row shows the same number as the ranking.
        if (ownPlace >= 0) uiScript_myRank.Init(guilds[ownPlace], ownPlace);
        else (UI_Guild.MyGuild is null ? uiObj_myGuildNone : uiObj_myRankNone).Active = true;
    }

    void ShowDetails(ProtoData_Guild__guildInfo? details)
    {
        if (details is null) return;
        uiObj_choosed.Active = true;
        uiComponent_portrait.Init(EnumPortraitType.Other, details.userSummary?.portrait ?? 0, details.userSummary?.box ?? 0);
        uiLable_master.Text = StrangerText.Plain(details.userSummary?.user_name);
        // The master above comes from userSummary and can be shown without guildInfo; everything
        // below needs it.
        if (details.guildInfo is not { } guild) return;
        uiSprite_icon.Source = GuildLook.Icon(guild.icon);
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_announce, 0);
        uiLable_name.Text = StrangerText.Plain(guild.name);
        uiLable_announce.Text = StrangerText.Plain(guild.note);
        uiLable_guildId.Text = $"{guild.id}";
        uiLable_lv.Text = GuildLook.Level(guild.lvl);
        uiLable_member.Text = GuildLook.Members(guild.mcount, guild.lvl);
        uiLable_score.Text = $"{guild.score}";
    }

    void ShowMembers()
    {
        uiObj_leftRank.Active = false;
        uiObj_leftMenber.Active = true;
        // Removes the members of a guild viewed before while the new ones are fetched.
        uiCtrl_member.ClearComponent();
        Ask<Proto_Guild__guildMember>(Proto_Guild__guildMember.GetUrl(), body =>
        {
            // The player may have gone back to the ranking before the answer came.
            if (!uiObj_leftMenber.Active) return;
            body.FillClientData();
            uiCtrl_member.ResetPanelPosition();
            uiCtrl_member.RefreshData(body.DATA?.memberlist, enableMemberClick: false);
        }, _nowChoosedGuildId, DEFAULT_MEMBER_PAGE_INDEX, DEFAULT_MEMBER_PAGE_NUMBER);
    }
}
