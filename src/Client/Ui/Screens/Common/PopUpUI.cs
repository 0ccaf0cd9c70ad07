namespace Kazro.Client.Ui;

/// <summary>
/// Opens the day's sign-in and the announcements by itself, once each, when the player stands in the city with nothing else open.
/// </summary>
public static class PopUpUI
{
    const string _GOTO_NAME__ANNOUNCE = "公告", _GOTO_NAME__CHECK_IN = "目标/签到";
    const float SecondsAfterLoad = 1;

    // Not the notices of new tasks: while they show, he may already run on, and open the page of the next one.
    static readonly string[] _before = [Name_UI.UI_Loading, Name_UI.UI_Dialog, Name_UI.UI_Dialog_left, Name_UI.UI_LevelUp,
        Name_UI.UI_ItemReward, Name_UI.UI_RewardShow];

    /// <summary>Links that wait, each once.</summary>
    static readonly List<string> _waitPopUpGoto = [];
    static bool _isCheckInChecked, _isAnnounceChecked;
    static int _announceBusinessId = -1, _lastDays = -1, _nowDays = -1;

    /// <summary>The month's sign-in is there for this player.</summary>
    public static bool IsMonthCheckInOpen() => Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.Activity_growth)
        && Singleton<TaskManager>.Get().Param_get(GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_CHECKIN_LEVEL)) == 1;

    /// <summary>A new day: looks again.</summary>
    public static void Reset()
    {
        _isCheckInChecked = _isAnnounceChecked = false;
        _announceBusinessId = _lastDays = _nowDays = -1;
    }

    /// <summary>Called by the city's screen once a second.</summary>
    public static void UpdateMe()
    {
        if (Clock.SinceLoad < SecondsAfterLoad) return;
        bool hasCheckIn = IsMonthCheckInOpen();
        if (!_isCheckInChecked && hasCheckIn) AskForCheckIn();
        if ((_isCheckInChecked || !hasCheckIn) && Singleton<SystemOpenManager>.Get().IsSystemOpen(EnumSystemOpen.Announcement))
            LookForAnnouncements();
        // Whoever is on his first way into the city has its story before him; the news is for his next visit.
        if (SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.Debut) _waitPopUpGoto.Clear();
        updatePopShow();
    }

    /// <summary>The player has signed in for the day by himself.</summary>
    public static void ForgetCheckIn() => _waitPopUpGoto.Remove(_GOTO_NAME__CHECK_IN);

    /// <summary>Also what waits to be opened.</summary>
    public static void Forget()
    {
        _waitPopUpGoto.Clear();
        Reset();
    }

    static void AskForCheckIn()
    {
        _isCheckInChecked = true;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_SignIn_GetList>(Proto_SignIn_GetList.GetUrl(), static (body, text) =>
        {
            if (body.RESULT != 1) Debug.LogError("Response error: " + text);
            else if (body.DATA?.FLAG == 0 && !_waitPopUpGoto.Contains(_GOTO_NAME__CHECK_IN))
                _waitPopUpGoto.Insert(0, _GOTO_NAME__CHECK_IN);
        });
    }

    static void LookForAnnouncements()
    {
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        if (_lastDays == -1)
        {
            _nowDays = Singleton<EveryDayTaskManager>.Get().NowDay;
            if (cache.Load<LastLoginDays>() is [var last, ..]) _lastDays = Math.Max(0, last.days);
        }
        if (!_isAnnounceChecked)
        {
            int id = HintObject_Business__EventNew.CheckRedDot();
            if (id == -1) id = HintObject_Business__AnnounceNew.CheckRedDot();
            if (id > 0)
            {
                _announceBusinessId = id;
                AddAnnouncements();
            }
            _isAnnounceChecked = true;
        }
        if (_lastDays >= _nowDays) return;
        _lastDays = _nowDays;
        if (_announceBusinessId < 0) AddAnnouncements();
        cache.Save(new LastLoginDays { days = _nowDays });
    }

    static void AddAnnouncements()
    {
        if (!_waitPopUpGoto.Contains(_GOTO_NAME__ANNOUNCE)) _waitPopUpGoto.Add(_GOTO_NAME__ANNOUNCE);
    }

    static void updatePopShow()
    {
        if (_waitPopUpGoto.Count == 0 || UIMgr.IsOpenedUIsHasHideJoystick()
            || UIMgr.GetUI<UI_City>(Name_UI.UI_City) is not { } city || city.IsOpenMenu())
        {
            return;
        }
        // it would hide what a lesson points at, or who talks
        if (UIMgr.IsOpenedUIsHasDisableTrigger() || !DramaAgent.NowUiManualShowStatus) return;
        foreach (string name in _before)
            if (UIMgr.IsUIOpenedOrPrepareOpen(name)) return;
        string link = _waitPopUpGoto[0];
        _waitPopUpGoto.RemoveAt(0);
        HelperGotoUI.Go(link, true);
        UIMgr.LetHandsRest();  // it comes once a day, and the news lead to where presses cost something
        if (_announceBusinessId >= 1) UIMgr.CmdUI<UICmd_UI_Announce__centerOnBusoness>.Send(_announceBusinessId);
    }
}
