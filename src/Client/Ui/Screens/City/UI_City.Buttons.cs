namespace Kazro.Client.Ui;

// Where the buttons lead.
public sealed partial class UI_City
{
    const string HelpPage = "/help_web/index.html", ReturnMarker = "gd_return_Marker";
    const int ReturnWorld = 3;

    static void Open(string screen)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
        if (!UIMgr.IsUIOpenedOrPrepareOpen(screen)) SayClosed();
    }

    static void SayClosed() => UI_FloatText.Tell(Name_FloatText.Code_UI_FloatText__SystemNotOpen);

    public void CB_OnButtonClick_task() => Open(Name_UI.UI_Task);
    public void CB_OnButtonClick_packet() => Open(Name_UI.UI_Package);
    public void CB_OnButtonClick_Shop() => Open(Name_UI.UI_Shop);
    public void CB_OnButtonClick_Team() => Open(Name_UI.UI_Clearance_intro);
    public void CB_OnButtonMail() => Open(Name_UI.UI_Mail);
    public void CB_OnButtonChat() => Open(Name_UI.UI_Chat);
    public void CB_OnButtonClick_gacha() => Open(Name_UI.UI_Gacha);
    public void CB_OnButtonClick_Tale() => Open(Name_UI.UI_TaleStory);
    public void CB_OnButtonClick_temp() => Open(Name_UI.UI_Setting);
    public void CB_OnButtonClick_guild() => Open(Name_UI.UI_Guild);
    public void CB_OnButtonClick_trade() => Open(Name_UI.UI_Trade);
    public void CB_OnButtonClick_codex() => Open(Name_UI.UI_Codex);
    public void CB_OnButtonClick_Announce() => Open(Name_UI.UI_Announce);

    public void CB_OnButtonClick_challenge()
    {
        Open(Name_UI.UI_Chapter);
        UIMgr.CmdUI<UICmd_UI_Chapter__setContent>.Send();
    }

    public void CB_OnButtonClick_taskhelp()
    {
        Open(Name_UI.UI_TaskDelegate);
        UIMgr.CmdUI<UICmd_UI_TaskDelegate__centerOnId>.Send(-1);
    }

    public void CB_OnButtonClick_test()
    {
        Open(Name_UI.UI_Portrait);
        UIMgr.CmdUI<UICmd_UI_Portrait__setContent>.Send();
    }

    public void CB_OnButtonClick_activity() => OpenActivity(null);

    static void OpenActivity(Action? finish)
    {
        Open(Name_UI.UI_Activity);
        UIMgr.CmdUI<UICmd_UI_Activity__setContent>.Send(finish);
    }

    static void GoToActivity(int id) =>
        OpenActivity(() => UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)?.CallBack_gotoActivity(id));

    public void CB_OnButtonClick_cpActivity()
    {
        if (GlobalConfig.Get(GlobalConfigKey.CITY_MENU_CP_ACTIVITY) is > 0 and var id) GoToActivity(id);
    }

    public void CB_OnButtonClick_raidBoss()
    {
        if (NextWorldBoss(HintObject_Activity.ActivityWorldBossList, Misc.GetServerTime_dt().TimeOfDay) is { } id)
            GoToActivity(id);
    }

    /// <summary>The boss that fights at that time of the day, else the next one today, else tomorrow's first.</summary>
    public static int? NextWorldBoss(List<ProtoData_Activity_ActivityData> activities, TimeSpan now)
    {
        List<(int Id, TimeSpan Start, TimeSpan End)> windows = [];
        foreach (ProtoData_Activity_ActivityData activity in activities)
        {
            Add(activity.act_id, activity.daily_start_date1, activity.daily_end_date1);
            Add(activity.act_id, activity.daily_start_date2, activity.daily_end_date2);
        }
        if (windows.Count == 0) return null;
        int at = windows.FindIndex(window => Misc.CheckTimeSpanBetween(now, window.Start, window.End));
        if (at < 0) at = windows.FindIndex(window => window.Start > now);
        return windows[Math.Max(at, 0)].Id;

        void Add(int id, string start, string end)
        {
            if (string.IsNullOrEmpty(start)) return;
            TimeSpan from = Misc.TimeString2DataTime(start).TimeOfDay;
            int before = windows.FindIndex(window => window.Start > from);
            windows.Insert(before < 0 ? windows.Count : before, (id, from, Misc.TimeString2DataTime(end).TimeOfDay));
        }
    }

    public void CB_ShowStaminiaRaise() => Add(GlobalConfig.ITEM_CSV_ID_STAMINIA);
    public void CB_AddGem() => Add(GlobalConfig.ITEM_CSV_ID_GEM);

    static void Add(int itemcid)
    {
        if (!UI_Tooltip_exchange.OpenExchangeTip(itemcid)) SayClosed();
    }

    public void CB_openEveryDay() => HelperGotoUI.Go("目标/限时签到/1", true);
    public void CB_openEveryDay2() => HelperGotoUI.Go("目标2/月卡", true);
    public void CB_openAnnounce() => HelperGotoUI.Go("公告", true);
    public void CB_openShop() => HelperGotoUI.Go("商店/1", true);

    public void CB_OpenWeb_0()
    {
        Open(Name_UI.UI_Notice);
        UIMgr.CmdUI<UICmd_UI_Web__InitUrl>.Send(SceneSingleton<KZMain>.Get()!.Version.URL_WEB_PAGE_0,
            Localization.Get("UI_NoticeTitle0"), null);
    }

    public void CB_OpenWeb_1() => Browse(GlobalConfig.GetStr(GlobalConfigKey.URL_SERVICE));
    public void CB_survey() => Browse(GlobalConfig.GetStr(GlobalConfigKey.URL_SURVEY));

    public void CB_OnButtonClick_Service()
    {
        string host = SceneSingleton<KZMain>.Get()!.Version.URL_HELP_HOST;
        if (host.Length > 0) Browse(host + HelpPage);
        else CB_OnButtonClick_codex();  // opens at its help
    }

    static void Browse(string address)
    {
        if (!GameLoop.Platform.OpenLink(address)) UI_FloatText.Say("UI_City_noPage");
    }

    // A layout may have these buttons; they lead nowhere.
    public void CB_OnButtonClick_city() { }
    public void CB_OnButtonClick_room() { }
    public void CB_OnButtonClick_friend() { }
    public void CB_OnButtonClick_exchange() { }
    public void CB_AddStamina() { }
    public void CB_openGVETest() { }

    /// <summary>To the way back in the third world, on its inner side.</summary>
    public void tempCode()
    {
        WorldSceneMgr worlds = SceneSingleton<WorldSceneMgr>.Get()!;
        if (worlds.CurrentWorldID == ReturnWorld) GLMisc.FadeToMarker(worlds, ReturnMarker, WorldMode.WorldB);
        else worlds.LoadWorld(ReturnWorld, Vector3.Zero, Quaternion.Identity, ReturnMarker, WorldMode.WorldB);
    }

    public void CB_Logout() => UI_PopConfirm.Ask(Localization.Get("是否需要返回登陆界面？"), static () =>
    {
        SceneSingleton<ChannelSDKBridge>.Get()!.loginout();
        SceneSingleton<KZMain>.Get()!.Restart();
    }, prefersNo: true);
}
