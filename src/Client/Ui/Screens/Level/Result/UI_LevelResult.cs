namespace Kazro.Client.Ui;

/// <summary>How a level ended. Holds the pages of every ending, and hands over from one to the next.</summary>
public sealed class UI_LevelResult : UIBase
{
    const float _TIME_RANK_SHOW_DELAY = 1.8f, NextLetterAfter = 0.3f;

    public UI_LevelResult_pageWin uiScript_pageWin;
    public UI_LevelResult_pageWinReward2 uiScript_pageWinReward;
    public UI_LevelResult_pageLose uiScript_pageLose;
    public UI_LevelResult_randomLose uiScript_randomLose;
    public UI_LevelResult_pageGVEStatistics uiScript_pageGVEStatistics;
    public UI_LevelResult_pageGVEWinReward uiScript_pageGVEWinReward;
    public SceneObject uiObj_rank, uiObj_over;
    /// <summary>The stamp of each rank, best first; its children are its letters.</summary>
    public Transform[] uiArrTrans_stamp = [];
    public StatePlayer uiAnimation_rank;

    LevelContext? _levelContext;
    ProtoData_LevelResultReward? _levelReward;
    bool _isGve;

    public override void Init()
    {
        base.Init();
        ShowPage(null);
        uiObj_rank.Active = uiObj_over.Active = false;
        foreach (Transform letter in uiArrTrans_stamp.SelectMany(static stamp => stamp.Children)) letter.Object.Active = false;
        _levelContext = null;
    }

    public override void Term()
    {
        base.Term();
        CloseBlur();
        GameTimer.Clear(GameTimer.TIMER_LEVEL_RESULT, true);
    }

    public void GoonWinReward()
    {
        if (_levelContext is null) return;
        UIMgr.LetBeSeen();
        ShowPage(uiScript_pageWinReward);
        uiScript_pageWinReward.RefreshData(_levelContext, _levelReward);
    }

    public void GoonGVEWinReward()
    {
        if (_levelContext is null) LevelSwitchMgr.QuitLevel(true);
        else if (_levelContext.IsWin)
        {
            UIMgr.LetBeSeen();
            ShowPage(uiScript_pageGVEWinReward);
            uiScript_pageGVEWinReward.RefreshData(_levelReward);
        }
        else ShowLoss(uiScript_pageLose, _levelContext);
    }

    public void Callback_report(int in_userId, int in_type, Action? callback)
    {
        if (_levelContext is not null)
            Singleton<MultiGroupPlayManager>.Get().Proto_reportPlayer(_levelContext.ActivityId, in_userId, in_type, callback);
    }

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_LevelResult__SetResult)cmd_SetResult);
        registerDelegateFunc((UICmd_UI_LevelResult__SetGVEResult)cmd_SetGVEResult);
    }

    internal override bool GoesOn => ShownPage is LingeringPage;

    internal override bool TakesBackKey()
    {
        if (ShownPage is { } page) page.Confirm();
        else LevelSwitchMgr.QuitLevel(true);
        return true;
    }

    protected override void callBack_Release_A(int in_index) => ShownPage?.Confirm();

    protected override void callBack_Release_B(int in_index)
    {
        if (ShownPage is LosePage { uiObj_btnAgain.Active: true } page) page.CB_again();
        else base.callBack_Release_B(in_index);
    }

    protected override void Update()
    {
        base.Update();
        if (_levelContext is not { IsWin: true, LevelGameData.notShowRank: 0 } run || _isGve
            || !this.IsAlive() || uiObj_rank.Active)
        {
            return;
        }
        if (Now - _timeBeginShow <= _TIME_RANK_SHOW_DELAY) return;
        uiObj_rank.Active = true;
        setRankShow((EnumLevelRank)run.GetLevelRank());
    }

    ResultPage[] Pages =>
        [uiScript_pageLose, uiScript_randomLose, uiScript_pageWin, uiScript_pageWinReward, uiScript_pageGVEStatistics,
            uiScript_pageGVEWinReward];
    ResultPage? ShownPage => Array.Find(Pages, static page => page.Object.Active);

    void ShowPage(ResultPage? shown)
    {
        foreach (ResultPage page in Pages) page.Object.Active = page == shown;
    }

    void ShowLoss(LosePage page, LevelContext run)
    {
        UIMgr.LetHandsRest();  // to try again costs stamina
        ShowPage(page);
        page.RefreshData(run);
    }

    /// <summary>
    /// The run whose result the server has answered. Without one there is nothing to show, and the level is left.
    /// </summary>
    LevelContext? TakeRun(bool isGve)
    {
        _isGve = isGve;
        _levelContext = LevelSwitchMgr.GetLevelContext();
        _levelReward = _levelContext?.LevelResultProto?.REWARD;
        if (_levelReward is not null) return _levelContext;
        Debug.LogError("level context error");
        LevelSwitchMgr.QuitLevel(true);
        return _levelContext = null;
    }

    void cmd_SetResult(bool in_win)
    {
        if (TakeRun(false) is not { } run) return;
        EnableBGBlur = !run.IsWin;
        if (!run.IsWin)
        {
            ShowLoss(run.LevelGameData.Kind == EnumLevelType.CityRandom ? uiScript_randomLose : uiScript_pageLose, run);
            OpenBlur();
            return;
        }
        CloseBlur();
        ShowPage(uiScript_pageWin);
        uiScript_pageWin.RefreshData(run, _levelReward, run.LevelResultProto!.RANK, [.. _levelReward!.starList ?? []]);
        uiObj_over.Active = run.LevelGameData.notShowRank == 1;
    }

    void cmd_SetGVEResult(BATTLE_SC_PvpOver statistics)
    {
        if (TakeRun(true) is null) return;
        ShowPage(uiScript_pageGVEStatistics);
        uiScript_pageGVEStatistics.RefreshData(statistics);
        if (SceneSingleton<WorldCameraCradle>.Get() is { } cradle) cradle.CameraCradle.Object.Active = true;
        EnableBGBlur = true;
        OpenBlur();
    }

    void setRankShow(EnumLevelRank rank)
    {
        if (rank is < EnumLevelRank.SSS or > EnumLevelRank.D) return;
        float delay = 0;
        foreach (Transform letter in uiArrTrans_stamp[rank - EnumLevelRank.SSS].Children)
        {
            GameTimer.Create(GameTimer.TIMER_LEVEL_RESULT, delay, null, () => letter.Object.Active = true);
            delay += NextLetterAfter;
        }
        if (rank >= EnumLevelRank.A) uiAnimation_rank.PlayClip(rank == EnumLevelRank.A ? "rank_A" : "rank_BtoD");
    }
}
