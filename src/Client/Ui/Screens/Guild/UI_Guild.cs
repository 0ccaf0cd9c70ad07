namespace Kazro.Client.Ui;

/// <summary>The guild window: a menu for players with a guild or one for those without, and one of seven pages.</summary>
public sealed partial class UI_Guild : UIBase
{
    public SceneObject uiObj_leftNoGuild, uiObj_leftNoGuild__BtnSearch, uiObj_leftNoGuild__BtnRank;
    public SceneObject uiObj_leftHaveGuild, uiObj_leftHaveGuild__MyInfo, uiObj_leftHaveGuild__MyActivity,
        uiObj_leftHaveGuild__BtnRank;
    public UI_Guild_pageSearch uiScript_pageSearch;
    public UI_Guild_pageRank uiScript_pageRank;
    public UI_Guild_pageMyInfo uiScript_pageMyInfo;
    public UI_Guild_pageMyActivity uiScript_pageMyActivity;
    public UI_Guild_pageMyShop uiScript_pageMyShop;
    public UI_Guild_pageMyTask uiScript_pageMyTask;
    public UI_Guild_pageBoss uiScript_pageMyBoss;

    GuildPage? _page;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Guild__openGuildBossId)cmd_openBossId);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        BeginInit();
    }

    /// <summary>Reads the player's guild, and fills the window anew. Every change of the guild ends here.</summary>
    public void BeginInit() => Proto_Guild__myGuildInfo(() =>
    {
        if (!ReferenceEquals(Shown, this)) return;
        uiObj_leftNoGuild.Active = MyGuild is null;
        uiObj_leftHaveGuild.Active = MyGuild is not null;
        if (MyGuild is null) CB_switchSearch();
        else if (IsActivity(_page)) SwitchTo(_page!);
        else CB_switchMyInfo();
    }, false);

    /// <summary>The player's guild has been read anew already.</summary>
    public void BeginDay()
    {
        if (uiObj_leftHaveGuild.Active == MyGuild is not null) _page?.BeginDay();
        else BeginInit();  // while he was away, he was taken in or removed
    }

    public void CB_switchSearch() => SwitchTo(uiScript_pageSearch);
    public void CB_switchRank() => SwitchTo(uiScript_pageRank);
    public void CB_switchMyInfo() => SwitchTo(uiScript_pageMyInfo, UI_Guild_pageMyInfo__donate.Cost?.Item ?? 0);
    public void CB_switchMyActivity() => SwitchTo(uiScript_pageMyActivity);
    public void CallBack_switchMyGuildTask() => SwitchTo(uiScript_pageMyTask);
    public void CallBack_switchMyGuildBoss() => SwitchTo(uiScript_pageMyBoss);

    public void CallBack_switchMyGuildShop(bool in_masterShop)
    {
        uiScript_pageMyShop.IsMasterShop = in_masterShop;
        SwitchTo(uiScript_pageMyShop);
    }

    /// <summary>Shows in the top bar how much the player has of these items.</summary>
    public void CallBack_refreshTopCostItem(int[] in_itemIds) => refreshTopItemList(in_itemIds);

    public void CallBack_memberChoosed(int in_userId)
    {
        if (_page == uiScript_pageMyInfo) uiScript_pageMyInfo.CallBack_memberChoosed(in_userId);
    }

    void cmd_openBossId(int in_bossId)
    {
        if (_page != uiScript_pageMyBoss) CallBack_switchMyGuildBoss();
        uiScript_pageMyBoss.SwitchToBoss(in_bossId);
    }

    /// <summary>The menu of activities, or a page that is reached from there.</summary>
    static bool IsActivity(GuildPage? page) =>
        page is UI_Guild_pageMyActivity or UI_Guild_pageMyShop or UI_Guild_pageMyTask or UI_Guild_pageBoss;

    public override void BackExtCallBack() => ForgetBoss();

    /// <summary>A boss's level has limits, which are nobody else's.</summary>
    void ForgetBoss()
    {
        if (_page == uiScript_pageMyBoss) Singleton<LevelDataManager>.Get().Clear();
    }

    void SwitchTo(GuildPage page, params int[] topItems)
    {
        refreshTopItemList(topItems);
        if (_page is not null && _page != page) _page.Object.Active = false;
        if (page != uiScript_pageMyBoss) ForgetBoss();
        _page = page;
        page.Object.Active = true;
        page.Init();
        // The button that is off marks the page.
        GLMisc.SetButtonEnable(uiObj_leftNoGuild__BtnSearch, page != uiScript_pageSearch, false);
        GLMisc.SetButtonEnable(uiObj_leftNoGuild__BtnRank, page != uiScript_pageRank, false);
        GLMisc.SetButtonEnable(uiObj_leftHaveGuild__BtnRank, page != uiScript_pageRank, false);
        GLMisc.SetButtonEnable(uiObj_leftHaveGuild__MyInfo, page != uiScript_pageMyInfo, false);
        GLMisc.SetButtonEnable(uiObj_leftHaveGuild__MyActivity, !IsActivity(page), false);
    }

    void RefreshApplyButtons()
    {
        uiScript_pageSearch.uiCtrl_searchResult.Refresh_requestButtonStatus();
        uiScript_pageRank.Refresh_JoinRequestButton();
    }
}
