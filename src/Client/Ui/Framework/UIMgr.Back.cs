namespace Kazro.Client.Ui;

// Going back: one stack of screens for the city and what is like it, one for battles.
public sealed partial class UIMgr
{
    /// <summary>Come and go by themselves: going back passes them by.</summary>
    static readonly HashSet<string> _neverInHistory =
    [
        Name_UI.UI_Loading, Name_UI.UI_FloatText, Name_UI.UI_CompositeValueNotify, Name_UI.UI_TaskCenterUpdate, Name_UI.UI_TaskSideUpdate,
        Name_UI.UI_TaskCenterUpdate_tale, Name_UI.UI_TaskSideUpdate_tale, Name_UI.UI_GVETeam_Loading, Name_UI.UI_ClearanceNotify,
        Name_UI.UI_ClearanceSkillGoal, Name_UI.UI_worldBossRank, Name_UI.UI_Activity_Boss_startWait,
        Name_UI.UI_ScenarioText, Name_UI.UI_LevelChallengeStarNotify, Name_UI.UI_ShowLevelName,
    ];
    /// <summary>Belong to the run being played: going back stops at them.</summary>
    static readonly HashSet<string> _staysOnBack =
        [Name_UI.UI_GroupRisk_assist, Name_UI.UI_GroupRisk_team, Name_UI.UI_LevelCounter, Name_UI.UI_DungeonGain_Level];
    /// <summary>The login or a story waits for them: the back key asks about leaving instead.</summary>
    static readonly HashSet<string> _awaited =
    [
        Name_UI.UI_Login, Name_UI.UI_LoginShow, Name_UI.UI_ChooseServer, Name_UI.UI_Migrate, Name_UI.UI_Downloading,
        Name_UI.UI_Dialog, Name_UI.UI_Dialog_left, Name_UI.UI_Dialog_choose, Name_UI.UI_Dialog_screenChoose, Name_UI.UI_Dialog_fadeText,
        Name_UI.UI_TaleDialogChoose, Name_UI.UI_Curtain, Name_UI.UI_Curtain2, Name_UI.UI_SkipPv, Name_UI.UI_ClearanceDialog,
    ];
    /// <summary>Lay over a screen without taking its place: what they reveal needs no refresh.</summary>
    static readonly HashSet<string> _overlays = [Name_UI.UI_Tutorial, Name_UI.UI_PopConfirm, Name_UI.UI_FloatText, Name_UI.UI_Tooltip_item];

    readonly List<string> _uiHistoryList = [];
    readonly List<string> _uiBattleList = [];

    List<string> NowHistory => GLMisc.InCity() ? _uiHistoryList : _uiBattleList;

    void AddToHistory(string name)
    {
        if (!_neverInHistory.Contains(name)) NowHistory.Add(name);
        if (name == Name_UI.UI_City) _uiHistoryList.Clear();
        if (name is Name_UI.UI_LevelTime or Name_UI.UI_PlayerHP or Name_UI.UI_PlayerHPHead) _uiBattleList.Clear();
    }

    void removeFromUIHistoryList(string name)
    {
        List<string> history = NowHistory;
        int last = history.LastIndexOf(name);
        if (last >= 0) history.RemoveAt(last);
    }

    void cmd_backUI(string in_uiName)
    {
        if (in_uiName == CloseBar.SCENE_ROOT_SIGN)
        {
            BackToRoot();
            return;
        }
        while (true)
        {
            getUI(in_uiName)?.BackExtCallBack();
            cmd_closeUI(in_uiName);
            if (NowHistory.Count == 0 || _neverInHistory.Contains(in_uiName)) return;
            string next = NowHistory[^1];
            if (Reveal(next, in_uiName)) return;
            in_uiName = next;  // closed long ago: drop it too
        }
    }

    void BackToRoot()
    {
        while (NowHistory.Count > 0)
        {
            string top = NowHistory[^1];
            if (_staysOnBack.Contains(top) || _awaited.Contains(top)) return;
            getUI(top)?.BackExtCallBack();
            cmd_closeUI(top);
        }
        GetUI<UI_City>(Name_UI.UI_City).OrNull()?.CB_CloseGroup2();
    }

    /// <summary>Shows the screen to which the player comes back; false when it isn't there any more.</summary>
    bool Reveal(string name, string closed)
    {
        if (getUI(name) is not { } screen) return false;
        showUI(screen);
        if (!_overlays.Contains(closed)) screen.BackRefreshUI();
        return true;
    }

    /// <summary>The device's back key. False when there is nothing to close, and the player may want to leave.</summary>
    public static bool CloseTopUI() => Me is { } me && me.closeTopUI();

    bool closeTopUI()
    {
        if (WaitNetShowMgr.BlocksInput) return true;
        if (NowHistory.Count == 0) return CloseCityGroup();
        string top = NowHistory[^1];
        if (_staysOnBack.Contains(top)) return false;
        if (_awaited.Contains(top)) return getUI(top) is { IsVisible: true } awaited && awaited.TakesBackKey();
        if (top is Name_UI.UI_LevelResult or Name_UI.UI_Activity_Boss_result or Name_UI.UI_ClearanceLevelResult)
        {
            LevelSwitchMgr.QuitLevel(true);
            return true;
        }
        if (getUI(top) is UI_PopConfirm dialog) dialog.Refuse();
        else if (getUI(top) is not { IsVisible: true } screen || !screen.TakesBackKey()) cmd_backUI(top);
        return true;
    }

    static bool CloseCityGroup()
    {
        if (GetUI<UI_City>(Name_UI.UI_City).OrNull() is not { } city || !city.IsOpenMenu()) return false;
        city.CB_CloseGroup2();
        return true;
    }
}
