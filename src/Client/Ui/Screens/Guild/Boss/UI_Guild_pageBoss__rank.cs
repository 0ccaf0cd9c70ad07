/*
 * Shows a boss's ranking by place, with the player's own line apart from the list. The boss page
 * makes the panel visible and calls Init with the ranking and the users' data; Init joins the two
 * by user id and fills both the list and the own line. CB_back closes the panel and gives the page
 * its contents back.
 */
namespace Kazro.Client.Ui;

/// <summary>The members by the damage that they have done to a boss, and the player's own line below.</summary>
public sealed class UI_Guild_pageBoss__rank : Component
{
    public UICtrl_guildBossRank uiCtrl_guildBossRank;
    public UIComponent_guildBossRank uiScript_guildBossMe;
    public SceneObject uiObj_meOutRank, uiObj_nobody;

    public void Init(int in_bossId, List<ProtoData_Guild__bossRank> ranks, Proto_getUserDataBatch_userBriefData[]? users)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        // A player without user data, or all of them when users is null, keeps his row and gets 0
        // for portrait and frame.
        uiCtrl_guildBossRank.RefreshData([.. ranks.OrderBy(static row => row.rank)
            .Select(row => new GuildBossRankInfo(in_bossId, row,
                users?.FirstOrDefault(user => user?.user_id == row.userId)))]);
        ProtoData_Guild__bossRank? mine = ranks.FindLast(row => row.userId == master.UserID);
        uiScript_guildBossMe.Reset();
        // Without a place the line shows rank 0, the player's current name and no damage.
        uiScript_guildBossMe.Init(in_bossId, mine?.rank ?? 0, mine?.userName ?? master.Name, mine?.harmHp ?? 0,
            GLMisc.GetMyPortrait()?.id ?? 0, GLMisc.GetPlayerPortraitFrame()?.id ?? 0);
        uiObj_meOutRank.Active = mine is null;
        uiObj_nobody.Active = ranks.Count == 0;
        // Hidden labels are coloured too, so that one shown later matches.
        foreach (Label label in uiScript_guildBossMe.Object.GetComponentsBelow<Label>(inactiveToo: true))
            label.Color = Color.White;
    }

    public void CB_back()
    {
        Object.Active = false;
        if (UI_Guild.Shown?.uiScript_pageMyBoss is not { } page) return;
        // Opening the panel fetched the ranking anew, so the page's own line is written again from
        // it.
        page.Refresh_myRankInfo();
        // Undoes what the page hid when it opened the panel.
        page.uiObj_notRank.Active = true;
    }
}

/// <summary>A member's place, with his picture if that is known.</summary>
public sealed record GuildBossRankInfo(int BossId, ProtoData_Guild__bossRank RankInfo,
    Proto_getUserDataBatch_userBriefData? UserInfo);

/// <summary>The rows of a guild boss's ranking.</summary>
public sealed class UICtrl_guildBossRank()
    : WindowedList<UIComponent_guildBossRank, GuildBossRankInfo>(pitch: 170, rows: 7, rowsInView: 3.41f)
{
    public void RefreshData(List<GuildBossRankInfo> places)
    {
        ResetPanelPosition();
        Rebuild(places);
    }

    /// <summary>
    /// One player has one place in a ranking, so his user id identifies the row.
    /// </summary>
    protected override int IdOf(GuildBossRankInfo place) => place.RankInfo.userId;

    protected override void Fill(UIComponent_guildBossRank row, GuildBossRankInfo place, int index) => row.Init(place);
}
