namespace Kazro.Client.Ui;

/// <summary>The daily and seasonal programmes: goals, the season pass and sign-ins.</summary>
public sealed class UI_TaskEveryDay : ProgrammeHub
{
    public const int NUMBER_ALL_DAYS = 7;
    const int NoJump = -1;

    public enum PageType
    {
        Root, SevenDay, Active, CheckIn, MonthCard, GrowthFund, LimitedSign, Business, WeekCard,
        DailyActive = 1001, SeasonActive, LimitedSignPage = 1101,
    }

    public enum TabDisplayType { Default }

    [Authored]
    public sealed class Tab
    {
        public TabDisplayType DisplayType;
        public PageType Type, Parent;
        public int sortOrder;
        public string LocalizeKey = "";
        public string[] HintPaths = [];
        /// <summary>Which sign-in programme or season it is.</summary>
        public int intExtra;

        public string GetIndex() => Type is PageType.LimitedSignPage or PageType.Business ? $"{Type}_{intExtra}" : $"{Type}";
    }

    [Authored]
    public sealed class TabTemplate
    {
        public TabDisplayType DisplayType;
        /// <summary>By level.</summary>
        public SceneObject[] uiArrObj_class = [];
    }

    [Authored]
    public sealed class PageTemplate
    {
        public PageType PageType;
        public SceneObject uiObj_page;
    }

    /// <summary>Where to go when the tabs are there.</summary>
    PageType _openType;
    int _openExtra = NoJump;

    static IEnumerable<ProtoData_LimitedSign> Unfinished =>
        (Programmes.LimitedSignInfo ?? [])
            .Where(static sign => sign.count < ClientCsvCacheSystem.Get_signInLimit(sign.id)?.act_days);

    public override void Init()
    {
        base.Init();
        _openType = PageType.Root;
        _openExtra = NoJump;
        ClientCsvCacheSystem.Proto_RefreshSignInLimitCsv(() =>
        {
            if (!this.IsAlive() || !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_TaskEveryDay)) return;
            Build();
            cmd_goPage(_openType, _openExtra);
        }, false);
    }

    public void refreshLimitedSignHint()
    {
        foreach (UIComponent_taskEveryDayTab widget in _tabs)
            if (widget.Tab.Type is PageType.LimitedSign or PageType.LimitedSignPage) widget.UpdateHint();
    }

    protected override void cmd_goPage(PageType pageType, int intExtra)
    {
        _openType = pageType;
        _openExtra = intExtra;
        if (intExtra != NoJump && IsBuilt) base.cmd_goPage(pageType, intExtra);
    }

    protected override void refresh()
    {
        if (IsOpen(EnumSystemOpen.BusinessTask)) addBusinessTaskTabs();
        base.refresh();
    }

    static bool IsOpen(EnumSystemOpen feature) => Singleton<SystemOpenManager>.Get().IsSystemOpen(feature);

    void addBusinessTaskTabs()
    {
        foreach (int id in Programmes.ListOpenSeason)
            if (ClientCsvCacheSystem.Get_businessSeason(id) is { } season
                && !uiArrObj_tabs.Exists(tab => tab.Type == PageType.Business && tab.intExtra == id))
            {
                uiArrObj_tabs.Add(new Tab
                {
                    Type = PageType.Business,
                    LocalizeKey = season.desc,
                    intExtra = id,
                    HintPaths = ["everyday/bussinessTask"],
                });
            }
    }

    protected override IEnumerable<Tab> customTabs() =>
        (Programmes.LimitedSignInfo ?? []).Select(static sign => ClientCsvCacheSystem.Get_signInLimit(sign.id))
            .OfType<CSV_signInLimit>()
            .Select(static row => new Tab
            {
                Type = PageType.LimitedSignPage,
                Parent = PageType.LimitedSign,
                sortOrder = row.sort,
                intExtra = row.id,
            });

    protected override bool filterTab(Tab tab) => tab.Type switch
    {
        PageType.SevenDay => IsOpen(EnumSystemOpen.DailyGoal) && Programmes.AllCompleteRewardInfo7day.Count < NUMBER_ALL_DAYS,
        PageType.Active => IsOpen(EnumSystemOpen.DailyGoal),
        PageType.CheckIn => PopUpUI.IsMonthCheckInOpen(),
        PageType.LimitedSign => Unfinished.Any(),
        PageType.LimitedSignPage => Unfinished.Any(sign => sign.id == tab.intExtra),
        _ => true,
    };

    protected override void initTab(UIComponent_taskEveryDayTab widget)
    {
        if (widget.Tab.Type == PageType.LimitedSignPage && ClientCsvCacheSystem.Get_signInLimit(widget.Tab.intExtra) is { } row)
            widget.UpdateText(row.name);
    }

    protected override void refreshPage(Tab tab, SceneObject page)
    {
        switch (page.GetComponent<ProgrammePage>())
        {
            case UI_TaskEveryDay_page7Day week: week.Refresh(Programmes.AllCompleteRewardInfo7day, Programmes.NowDay); break;
            case UI_TaskEveryDay_pageCheckin checkIn: checkIn.Refresh(); break;
            case UI_TaskEveryDay_pageBusinessTask season: season.Refresh(tab.intExtra); break;
            case UI_TaskEveryDay_pageActive daily:
                daily.Refresh(Programmes.ActiveScoreRewardInfo, Programmes.NowActiveScore);
                break;
            case UI_TaskEveryDay_pageSeasonCard pass: pass.Refresh(); break;
            case UI_TaskEveryDay_page7DaySign limited:
                limited.SetHintUpdateProxy(refreshLimitedSignHint);
                limited.SetId(tab.intExtra);
                limited.Refresh();
                break;
        }
    }
}
