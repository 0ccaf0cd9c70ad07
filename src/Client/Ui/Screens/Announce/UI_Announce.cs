namespace Kazro.Client.Ui;

/// <summary>
/// Events and announcements: a list at the left, and at the right the chosen one on the kind of page that it asks for.
/// </summary>
public sealed partial class UI_Announce : UIBase
{
    /// <summary>Events, announcements.</summary>
    public SceneObject[] uiArrObj_switchBtnChoose = [], uiArrObj_switchBtnUnchoose = [];
    public UICtrl_announce uiCtrl_left;
    public SceneObject uiObj_nothing;
    /// <summary>By the kind of page, from 1.</summary>
    public AnnouncePage[] uiArrScript_mode = [];

    readonly SingleRequest _claim = new();
    EnumAnnouncePageType _pageType = EnumAnnouncePageType.END;
    int _nowSelectInfoId = -1;
    /// <summary>What the window was opened for; it is chosen when the list has come.</summary>
    int _wantedId = -1;
    /// <summary>What the player has opened before.</summary>
    List<int> _redDotIds = [];

    /// <summary>The window, while it is open.</summary>
    public static UI_Announce? Shown => UIMgr.GetUI<UI_Announce>(Name_UI.UI_Announce);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Announce__centerOnBusoness)cmd_centerOnBusiness);

    public override void Init()
    {
        base.Init();
        ShowPage(null);
        _nowSelectInfoId = _wantedId = -1;
        _redDotIds =
            [.. Singleton<PlayerDataCacheManager>.Get().Load<RD_Business>().Select(static row => row.businessId).Distinct()];
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        proto_business__list(() =>
        {
            if (ReferenceEquals(Shown, this) && _pageType == EnumAnnouncePageType.END) SwitchTo(PageOf(_wantedId));
        });
    }

    public override void BackRefreshUI() => proto_business__list(() =>
    {
        if (ReferenceEquals(Shown, this)) refresh_right(resetListPosition: false);
    });

    public void CB_switchGameEvent() => SwitchTo(EnumAnnouncePageType.GameEvent);
    public void CB_switchGameAnnounce() => SwitchTo(EnumAnnouncePageType.GameAnnounce);

    public void CallBack_businessChoosed(int in_businessId)
    {
        _nowSelectInfoId = GetAnnounceInfo(in_businessId) is null ? -1 : in_businessId;
        if (_nowSelectInfoId == -1) return;
        uiCtrl_left.CallBack_chooseComponent(in_businessId);
        refresh_right(resetListPosition: true);
        if (_redDotIds.Contains(in_businessId)) return;
        HintObject_Business__EventNew.AddAnnounceIdToLocalcache(in_businessId);
        _redDotIds.Add(in_businessId);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    public void CallBack_tryGetReward(int in_businessId, int in_rewardLv)
    {
        if (GetAnnounceInfo(in_businessId)?.reward_flag?.Contains(in_rewardLv) != false
            || !_dictBusinessCsvCache.ContainsKey(_nowSelectInfoId))
        {
            return;
        }
        _claim.Send<Proto_business__getReward>(Proto_business__getReward.GetUrl(in_businessId, in_rewardLv), body =>
        {
            // Also when the window has closed: the red dots go by it.
            if (GetAnnounceInfo(in_businessId) is { } progress)
                progress.reward_flag = [.. (progress.reward_flag ?? []).Union([in_rewardLv])];
            if (body.DATA is { } data)
            {
                Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numIncrease(data.getItemList);
                Belongings.ShowReceived(data.getItemList);
            }
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            if (!ReferenceEquals(Shown, this)) return;
            refresh_right(resetListPosition: false);
            uiCtrl_left.RefreshRedDot(_redDotIds);
        });
    }

    void cmd_centerOnBusiness(int in_businessId)
    {
        _wantedId = in_businessId;
        if (_pageType == PageOf(in_businessId)) uiCtrl_left.CenterOnBusiness(in_businessId);
        else if (_pageType != EnumAnnouncePageType.END) SwitchTo(PageOf(in_businessId));
    }

    static EnumAnnouncePageType PageOf(int businessId) =>
        _dictBusinessCsvCache.GetValueOrDefault(businessId)?.cond_type == GameAnnouncement
            ? EnumAnnouncePageType.GameAnnounce
            : EnumAnnouncePageType.GameEvent;

    void SwitchTo(EnumAnnouncePageType type)
    {
        if (_pageType == type) return;
        _pageType = type;
        for (int i = 0; i < uiArrObj_switchBtnChoose.Length; i++)
        {
            uiArrObj_switchBtnChoose[i].Active = i == (int)type;
            uiArrObj_switchBtnUnchoose[i].Active = i != (int)type;
        }
        ShowPage(null);
        uiCtrl_left.RefreshData(GetPageTypeBusiness(type), _redDotIds, _wantedId);
        _wantedId = -1;
        uiObj_nothing.Active = uiCtrl_left.Rows.Count == 0;
    }

    void refresh_right(bool resetListPosition)
    {
        if (!_dictBusinessCsvCache.TryGetValue(_nowSelectInfoId, out CSV_business? row)
            || GetAnnounceInfo(row.id) is not { } progress)
        {
            return;
        }
        AnnouncePage? page = uiArrScript_mode.ElementAtOrDefault(row.show_type - 1);
        ShowPage(page);
        page?.Refresh(row, progress, resetListPosition);
    }

    void ShowPage(AnnouncePage? shown)
    {
        foreach (AnnouncePage page in uiArrScript_mode) page.Object.Active = page == shown;
    }
}
