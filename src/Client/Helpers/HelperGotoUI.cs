namespace Kazro.Client.Helpers;

/// <summary>
/// Follows links: short texts in tables and in what servers send that name a place in the game, "商店/1". Behind the first word
/// stand its arguments. What doesn't fit is ignored; a closed feature says why it is closed.
/// </summary>
public static class HelperGotoUI
{
    /// <summary>Links to activities below this number mean a group of them.</summary>
    public static readonly int _ACTIVITY_START_ID = 100;

    /// <summary>Buddies up to this id are playable; those behind it are only lent by levels.</summary>
    public const int LastPlayable = 100;

    /// <summary>The pages of the settings, in the order of <see cref="UI_Setting.TemplateType"/>.</summary>
    static readonly string[] _settingPages = ["音频", "游戏", "操作", "画质", "黑名单", "", "兑换"];

    /// <param name="switchUI">False where the caller's own screen already shows the programmes and only the page changes.</param>
    public static void Go(string? in_keyStr, bool switchUI)
    {
        if (string.IsNullOrEmpty(in_keyStr)) return;
        if (in_keyStr.Contains("http"))
        {
            GameLoop.Platform.OpenLink(in_keyStr);
            return;
        }
        string[] parts = in_keyStr.Split('/');
        go2(parts[0], parts, switchUI);
    }

    /// <summary>Whether a feature is open; a closed one says so.</summary>
    public static bool CheckSystemIsOpen(EnumSystemOpen in_sys)
    {
        SystemOpenManager features = Singleton<SystemOpenManager>.Get();
        if (features.IsSystemOpen(in_sys)) return true;
        UI_FloatText.Tell(features.GetCloseNotifyText(in_sys));
        return false;
    }

    static void go2(string in_key, string[] in_all, bool switchUI)
    {
        switch (in_key)
        {
            case "交易": Show(EnumSystemOpen.Trade, Name_UI.UI_Trade); break;
            case "段位评级": Show(EnumSystemOpen.Clearance, Name_UI.UI_Clearance_intro); break;
            case GlobalConfig.GOTO_CLEARANCE: Show(EnumSystemOpen.Clearance_inclevel, Name_UI.UI_Clearance_challenge); break;
            case "成就": Show(EnumSystemOpen.Clearance_achieve, Name_UI.UI_Achievement); break;
            case "地图": Show(EnumSystemOpen.Clearance_map, Name_UI.UI_Teleport); break;
            case "故事": Show(EnumSystemOpen.Tale, Name_UI.UI_TaleStory); break;
            case "邮件": Show(EnumSystemOpen.Mail, Name_UI.UI_Mail); break;
            case "任务": Show(EnumSystemOpen.Task, Name_UI.UI_Task); break;
            case "公告": Show(EnumSystemOpen.Announcement, Name_UI.UI_Announce); break;
            case "新手引导图": OpenUI(Name_UI.UI_FirstStepIntro); break;
            case "委托":
                if (Show(EnumSystemOpen.TaskDele, Name_UI.UI_TaskDelegate))
                    UIMgr.CmdUI<UICmd_UI_TaskDelegate__centerOnId>.Send(-1);
                break;
            case "好友":
                if (Show(EnumSystemOpen.Friend, Name_UI.UI_Chat)) UIMgr.CmdUI<UICmd_UI_Chat__switchPageFriend>.Send();
                break;
            case "商店": GoShop(in_all.Length == 2, UI_Shop.ShopType.Normal, Number(in_all, 1) - 1); break;
            case "商店切页":
                GoShop(in_all.Length == 3, Enum.TryParse(in_all.ElementAtOrDefault(1), out UI_Shop.ShopType type) ? type : 0,
                Number(in_all, 2)); break;
            case "礼包": GoShop(true, UI_Shop.ShopType.Gift, 0); break;
            case "外观": GoShop(true, UI_Shop.ShopType.Skin, 0); break;
            case "活动": GoActivity(in_all); break;
            case "角色": GoCharacter(in_all); break;
            case "目标": GoProgramme(in_all, switchUI); break;
            case "目标2": GoProgramme2(in_all, switchUI); break;
            case "挑战": GoLevel(in_all); break;
            case "图鉴": GoCodex(in_all); break;
            case "抽卡": GoGacha(in_all); break;
            case "设置":
                OpenUI(Name_UI.UI_Setting);
                if (in_all.Length >= 2) UIMgr.CmdUI<UICmd_UI_Setting__goPage>.Send(Array.IndexOf(_settingPages, in_all[1]));
                break;
        }
    }

    static void GoShop(bool fits, UI_Shop.ShopType type, int page)
    {
        if (!CheckSystemIsOpen(EnumSystemOpen.Shop) || !fits) return;
        OpenUI(Name_UI.UI_Shop);
        UIMgr.CmdUI<UICmd_UI_Shop__openTypeIndex>.Send((int)type, page);
    }

    static void GoActivity(string[] all)
    {
        if (!CheckSystemIsOpen(EnumSystemOpen.Activity) || all.Length != 2) return;
        OpenUI(Name_UI.UI_Activity);
        int number = Number(all, 1);
        UIMgr.CmdUI<UICmd_UI_Activity__setContent>.Send((Action)(() =>
        {
            if (number >= _ACTIVITY_START_ID) UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)?.CallBack_gotoActivity(number);
            else UIMgr.CmdUI<UICmd_UI_Activity__focusOnSort>.Send(number);
        }));
    }

    static void GoCharacter(string[] all)
    {
        if (!CheckSystemIsOpen(EnumSystemOpen.Character)) return;
        (EnumSystemOpen Feature, Action<UI_Character> Open)? page = all.Length != 2 ? null : all[1] switch
        {
            "提升等级" => (EnumSystemOpen.Character_attriubute, static screen => screen.CB_upgrade()),
            "核心" => (EnumSystemOpen.Character_core, static screen => screen.CB_core()),
            "技能" => (EnumSystemOpen.Character_skill, static screen => screen.CB_skill()),
            "星盘" => (EnumSystemOpen.Character_talent, static screen => screen.CB_talent()),
            "觉醒" => (EnumSystemOpen.Character_awake, static screen => screen.CB_awake()),
            _ => null,
        };
        if (page is { } known && !CheckSystemIsOpen(known.Feature)) return;
        OpenUI(Name_UI.UI_Character);
        if (all.Length != 2 || UIMgr.GetUI<UI_Character>(Name_UI.UI_Character) is not { } screen) return;
        Buddy?[] team = Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current?.Standings ?? [];
        if (Array.Find(team, static buddy => buddy?.ID <= LastPlayable) is { } buddy) screen.CallBack_chooseBuddy(buddy);
        page?.Open(screen);
    }

    static void GoProgramme(string[] all, bool switchUI)
    {
        if (!CheckSystemIsOpen(EnumSystemOpen.Activity_growth) || all.Length < 2) return;
        string page = all[1];
        if (page is "每日目标" or "活跃度" && !CheckSystemIsOpen(EnumSystemOpen.DailyGoal)) return;
        if (page == "签到" && !PopUpUI.IsMonthCheckInOpen())
        {
            UI_FloatText.Tell("UI_Clearance_v2_intro__checkClose");
            return;
        }
        if (switchUI) OpenUI(Name_UI.UI_TaskEveryDay);
        string? detail = all.ElementAtOrDefault(2);
        int number = 0;
        if (page is "限时签到" or "活动每日任务" && detail is not null && !int.TryParse(detail, out number)) return;
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__goPage>.Send((int)((page, detail) switch
        {
            ("活跃度", "每日任务") => UI_TaskEveryDay.PageType.DailyActive,
            ("活跃度", "赛季任务") => UI_TaskEveryDay.PageType.SeasonActive,
            ("活跃度", _) => UI_TaskEveryDay.PageType.Active,
            ("签到", _) => UI_TaskEveryDay.PageType.CheckIn,
            ("限时签到", null) => UI_TaskEveryDay.PageType.LimitedSign,
            ("限时签到", _) => UI_TaskEveryDay.PageType.LimitedSignPage,
            ("活动每日任务", _) => UI_TaskEveryDay.PageType.Business,
            _ => UI_TaskEveryDay.PageType.SevenDay,
        }), number);
    }

    static void GoProgramme2(string[] all, bool switchUI)
    {
        if (!CheckSystemIsOpen(EnumSystemOpen.Activity_growth) || all.Length < 2) return;
        if (switchUI) OpenUI(Name_UI.UI_TaskEveryDay2);
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__goPage>.Send((int)(all[1] switch
        {
            "月卡" => UI_TaskEveryDay.PageType.MonthCard,
            "成长基金" => UI_TaskEveryDay.PageType.GrowthFund,
            _ => UI_TaskEveryDay.PageType.SevenDay,
        }), 0);
    }

    static void GoLevel(string[] all)
    {
        if (!Show(EnumSystemOpen.Challenge, Name_UI.UI_Chapter)) return;
        UIMgr.CmdUI<UICmd_UI_Chapter__setContent>.Send();
        if (all.Length < 2 || all[1] is not ("1" or "2" or "3") || UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter) is not { } screen)
            return;
        int level = 0;
        if (all.Length < 3 || int.TryParse(all[2], out level))
            screen.CallBack_gotoLevel((EnumLevelDiff)(all[1][0] - '0'), level, true);
    }

    static void GoCodex(string[] all)
    {
        if (Show(EnumSystemOpen.Codex, Name_UI.UI_Codex) && all.Length == 2)
            UIMgr.GetUI<UI_Codex>(Name_UI.UI_Codex)?.uiCtrl_listButtonLeft.CallBack_skipToChildBtn(all[1]);
    }

    static void GoGacha(string[] all)
    {
        if (!Show(EnumSystemOpen.Gacha, Name_UI.UI_Gacha) || all.Length is not (2 or 3) || !int.TryParse(all[1], out int pool))
            return;
        if (all.Length == 2) UIMgr.CmdUI<UICmd_UI_Gacha__selectPool>.Send(pool, true, null);
        else if (int.TryParse(all[2], out int count))
        {
            UIMgr.CmdUI<UICmd_UI_Gacha__selectPool>.Send(pool, false,
                (Action)(() => UIMgr.GetUI<UI_Gacha>(Name_UI.UI_Gacha)?.GotoPageSignDirectly(count)));
        }
    }

    static bool Show(EnumSystemOpen feature, string screen)
    {
        if (!CheckSystemIsOpen(feature)) return false;
        OpenUI(screen);
        return true;
    }

    static void OpenUI(string in_name) => UIMgr.CmdUI<UICmd_OpenUI>.Send(in_name);

    /// <summary>An argument as a number; 0 for other texts.</summary>
    static int Number(string[] all, int place) => GLMisc.ToInt(all.ElementAtOrDefault(place));
}
