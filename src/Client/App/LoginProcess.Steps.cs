namespace Kazro.Client.App;

// What the login asks for, in order. Requests on the side are answered before the next step's, and only log a refusal.
public static partial class LoginProcess
{
    /// <summary>Tables that the server owns: only those that changed are sent.</summary>
    static readonly Action<Action>[] TableSteps =
    [
        next => ClientCsvCacheSystem.Proto_RefreshShopCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshSignInLimitCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshDungeonGainCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshBusinessSeasonCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshBussinessGlobalConfigCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshGachaItemCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshGachaDetailCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshGachaStageCsv(next, true),
        next =>
        {
            Singleton<CrossDayUpdateManager>.Get().Plan(Misc.GetServerTime_tsMs());
            GachaDataManager.Proto_GetGachaPoolList(next, true);
        },
        next => ClientCsvCacheSystem.Proto_RefreshMonthlyCardCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshPassportCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshActivityAccuRewardCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshActivityBossCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshActivitySortRewardCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshSeasonCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshRankCsv(next, true),
        next => ClientCsvCacheSystem.Proto_RefreshGuildBossRewardCsv(next, true),
    ];

    static readonly Action<Action>[] AccountSteps =
    [
        GetAccountAndTitle,
        GetBuddies,
        GetPortraits,
        GetCampaigns,
        next => Ask<Proto_Package_getAll>(Proto_Package_getAll.GetUrl(),
            body => Master.PackageSubSystem.ProtoPhrase_itemList(body.ITEM_LIST), next),
        next => Ask<Proto_Tutorial__getList>(Proto_Tutorial__getList.GetUrl(),
            body => Singleton<TutorialManager>.Get().ProtoParse_tutorialList(body.TUTORIAL_LIST), next),
        next => Ask<Proto_Level_getLevelHistory>(Proto_Level_getLevelHistory.GetUrl(),
            body => Singleton<LevelDataManager>.Get().ProtoPhrase_levelHistory(body.LEVEL_LIST), next),
        next => Ask<Proto_CompositeValue__position>(Proto_CompositeValue__position.GetUrl(), body =>
        {
            if (body.LIST is not null) Master.CompositeValueSubSystem.RefreshFromProto(body.LIST);
        }, next),
        next => Ask<Proto_PayInfo>(Proto_PayInfo.GetUrl(), body =>
        {
            if (body.DATA is not null) Master.FirstCharge = body.DATA.first_reward == 1;
        }, next),
        next => Ask<Proto_Team_getAll>(Proto_Team_getAll.GetUrl(), body =>
        {
            Master.TeamSubSystem.Init(body.LIST, body.CURRENT, null, null);
            Master.TeamSubSystem.RecallChoice();
        }, next),
        next => Singleton<FriendManager>.Get().Proto_getFriendList(true, () =>
        {
            Singleton<FriendManager>.Get().Proto_Friend__getRequestList();
            Singleton<BlackListManager>.Get().RequestBlackList();
            next();
        }),
        next => Ask<Proto_ClearanceList>(Proto_ClearanceList.GetUrl(), body =>
        {
            // With the activities of the sign-in before, the rank that the player has would mark them all as new.
            HintObject_Activity.RefreshActivityList([]);
            Master.ClearanceSubSystem.ProtoParse_ClearanceList(body.DATA, body.LIST, true);
        }, next),
        next => Ask<Proto_Activity_GetList>(Proto_Activity_GetList.GetUrl(),
            body => HintObject_Activity.RefreshActivityList(body.ACTIVITY_LIST), next),
        next => Ask<Proto_TalentGetList>(Proto_TalentGetList.GetUrl(), body =>
        {
            Master.BuddySubSystem.ProtoParse_talent(body.DATA);
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        }, next),
        next => Ask<Proto_Skin__getPool>(Proto_Skin__getPool.GetUrl(),
            body => UI_ChangeAvatar.ProtoParse_skinPool(body.DATA), next),
        next => Ask<Proto_Shop_getAll>(Proto_Shop_getAll.GetUrl(), body =>
        {
            UI_Shop.UpdateShopCoin(body.SHOP_ITEM_LIST);
            HintObject_Shop.UpdateData_shopItem(body.GetShopItemWithoutIllegalSkin(Master.Disposition));
        }, next),
        next => UI_Guild.Proto_Guild__myGuildInfo(next, true),
        next =>
        {
            Singleton<SystemOpenManager>.Get().Init();
            Singleton<EveryDayTaskManager>.Get().Proto_getLimitedSignInfo(true, next);
        },
        next => Singleton<EveryDayTaskManager>.Get().Proto_SeasonPassCard__info(true, next),
        next => Singleton<EveryDayTaskManager>.Get().Proto_getMonthCheckInInfo(true, next),
        next =>
        {
            Singleton<EveryDayTaskManager>.Get().Proto_getMonthCardInfo(true, next);
            Singleton<EveryDayTaskManager>.Get().Proto_getWeekCardInfo(true, null);
        },
        next => Ask<Proto_Task_getList>(Proto_Task_getList.GetUrl(),
            body => Singleton<TaskManager>.Get().ProtoPhrase_StepList(body.USER_TASK_LIST), next),
        next => Singleton<EveryDayTaskManager>.Get().RefreshBusinessTask(true, next),
        next => Singleton<EveryDayTaskManager>.Get().Proto_getLoginDays(true, next),
        next => Ask<Proto_Param_getAll>(Proto_Param_getAll.GetUrl(),
            body => Singleton<TaskManager>.Get().ProtoPhrase_ParamStr(body.BT_INFO), next),
    ];

    static void GetAccount(Action next) => Ask<Proto_accountInfo>(Proto_accountInfo.GetUrl(), TakeAccount, next);

    static void GetAccountAndTitle(Action next) => Ask<Proto_accountInfo>(Proto_accountInfo.GetUrl(), static body =>
    {
        TakeAccount(body);
        ServerRequest.Send<Proto_Rank__getTitle>(Proto_Rank__getTitle.GetUrl(), static answer =>
        {
            if (answer.LIST is [var title]) Master.TitleID = title.titleId;
        }, (object)new[] { Master.UserID });
    }, () =>
    {
        next();
        Signals.Find<Signal_Login__in>()?.Invoke(Master.UserID, Master.Name);
    });

    static void TakeAccount(Proto_accountInfo body)
    {
        Master.Name = body.USER_NAME;
        Master.Disposition = body.DISPOSITION;
        Master.Sex = body.SEX;
        Master.LikeNum = body.LIKE_NUM;
        Master.CreateTime = body.CREATE_TIME;
        Master.BlockPM = body.BLOCK_STRANGER_CHAT != 0;
    }

    static void GetBuddies(Action next) =>
        Ask<Proto_buddyInfo>(Proto_buddyInfo.GetUrl(),
            body => Master.BuddySubSystem.Refresh(body.BUDDY_LIST, body.CUR_BUDDYID), next);

    static void GetPortraits(Action next) =>
        Ask<Proto_Portrait__get>(Proto_Portrait__get.GetUrl(), TakePortraits, next, PortraitVersion);

    /// <summary>Of the table of portraits that is stored here.</summary>
    internal static int PortraitVersion => LocalVersion().portraitVersion;

    internal static void TakePortraits(Proto_Portrait__get body)
    {
        if (body.CONF_DATA is { } table)
        {
            SaveTable(ToRows(table.portrait, ClientCsvCacheSystem.Copy<CSV_portrait>),
                version => version.portraitVersion = table.svrVersion);
        }
        GLMisc.SetAllPortraitAndFrame();
        if (body.PORTRAIT is not { } mine) return;
        Master.Portrait_headId = mine.portrait;
        Master.Portrait_frameId = mine.box;
        Master.PackageSubSystem.UpdatePortrait(mine.list);
    }

    internal static string CampaignsUrl => Proto_business__list.GetUrl(LocalVersion().businessVersion);

    static void GetCampaigns(Action next) => Ask<Proto_business__list>(CampaignsUrl, body => TakeCampaigns(body.DATA), next);

    internal static void TakeCampaigns(ProtoData_business__list? campaigns)
    {
        if (campaigns?.gameData is { } table)
            SaveTable(ToRows(table.config, ToCampaign), version => version.businessVersion = table.version);
        UI_Announce.ProtoParse_announceInfo(campaigns?.bussInfoList);
    }

    static CSV_Version LocalVersion() =>
        Singleton<PlayerDataCacheManager>.Get().Load<CSV_Version>().FirstOrDefault() ?? new CSV_Version();

    static CSV_business ToCampaign(ProtoData_business__list_csvInfo_csv entry)
    {
        CSV_business row = ClientCsvCacheSystem.Copy<CSV_business>(entry);
        row.showDate = entry.show_date;
        row.iconMenu = entry.icon_menu;
        row.iconPreview = entry.icon_preview;
        return row;
    }

    static List<TRow> ToRows<TEntry, TRow>(TEntry[]? entries, Func<TEntry, TRow> toRow) =>
        [.. (entries ?? []).Where(entry => entry is not null).Select(toRow)];

    // Without rows the old ones stay. Together or not at all: with a new version but old rows, the server would never send
    // the rows again.
    static void SaveTable<T>(List<T> rows, Action<CSV_Version> setVersion) where T : TableDesc
    {
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        CSV_Version version = LocalVersion();
        setVersion(version);
        cache.InTransaction(() =>
        {
            if (rows.Count > 0) cache.Save(rows);
            cache.Save(version);
        });
    }
}
