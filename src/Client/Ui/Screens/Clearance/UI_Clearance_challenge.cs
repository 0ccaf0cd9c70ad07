namespace Kazro.Client.Ui;

/// <summary>The challenges and rewards of the player's rank, a page for each rank.</summary>
public sealed class UI_Clearance_challenge : UIBase
{
    const string TEXT_BRICK = "■";
    const string LevelRewardKey = "UI_Clearance_v2_challenge__levelReward",
        ClearRewardKey = "UI_Clearance_v2_challenge__clearReward";

    public Label uiLabel_lvNUmber, uiLabel_clearanceExp, uiLabel_clearanceLvBonus;
    public Sprite uiSprite_clearanceExpbar, uiSprite_nowIcon;
    public SceneObject uiObj_OpenNode, uiObj_CloseNode;
    public UICtrl_clearanceChallenge uiCtrl_ability, uiCtrl_skill, uiCtrl_experience;
    public Label uiLabel_progressAbility, uiLabel_progressSkill, uiLabel_progressExperience;
    public Label uiLabel_nowName, uiLabel_nowDesc, uiLabel_nowProgress, uiLabel_nowExp, uiLabel_nowExp2;
    public SceneObject uiObj_btnGoSkill, uiObj_btnGoTo, uiObj_btnGetScore, uiObj_pointsTaken;
    public SceneObject uiObj_btnLevelReward, uiObj_btnLevelRewardGot, uiObj_btnClearRewardGot,
        uiObj_levelRedDot, uiObj_clearRedDot;
    public SceneObject uiObj_prePageRedDot, uiObj_nextPageRedDot;

    readonly SingleRequest _claim = new();
    int _nowLevel = 1;
    GameData_ClearanceChallenge? _choosedData;

    static ClearanceSystem Rank => RankLooks.Rank;
    UICtrl_clearanceChallenge[] Lists => [uiCtrl_ability, uiCtrl_skill, uiCtrl_experience];

    public static bool IsClearanceLevelRewardCanGet(int in_level) => Rank.Level >= in_level && !Rank.IsLevelRewardGot(in_level);

    /// <summary>All challenges of the rank are done and their points taken, and the reward for that waits.</summary>
    public static bool IsClearanceClearRewardCanGet(int in_level) =>
        !Rank.IsClearRewardGot(in_level)
        && ChallengesOf(in_level).TrueForAll(static row => Rank.IsDone(row.ID) && Rank.IsChallengeScoreGot(row.ID));

    public static bool lvHaveRedDot(int in_level) =>
        IsClearanceLevelRewardCanGet(in_level) || IsClearanceClearRewardCanGet(in_level)
            || ChallengesOf(in_level).Exists(static row => Rank.PointsWait(row.ID));

    static List<GameData_ClearanceChallenge> ChallengesOf(int level) =>
        GLMisc.GetClearanceChallengeOfLevel(level, EnumClearanceChallengeGroup.END);

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Clearance_challenge__focusOnChallenge)cmd_focusOnChallenge);
        registerDelegateFunc((UICmd_UI_Clearance__Refresh)RefreshStatus);
    }

    public override void Init()
    {
        base.Init();
        _choosedData = null;
        _nowLevel = 1;
        uiObj_OpenNode.Active = uiObj_CloseNode.Active = uiObj_btnGoSkill.Active = uiObj_btnGoTo.Active =
            uiObj_btnGetScore.Active = false;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        TurnTo(Rank.Level);
    }

    public override void BackRefreshUI() => RefreshStatus();

    public void CB_prePage()
    {
        if (_nowLevel > 1) TurnTo(_nowLevel - 1);
    }

    public void CB_nextPage()
    {
        if (_nowLevel < GLMisc.GetClearanceChallengeLevelCount()) TurnTo(_nowLevel + 1);
    }

    public void CallBack_challengeChoosed(GameData_ClearanceChallenge? in_data)
    {
        if (in_data is null) return;
        _choosedData = in_data;
        foreach (UICtrl_clearanceChallenge list in Lists) list.SetChoose(in_data.ID);
        refresh_nowChoose();
    }

    public void CB_goSkill()
    {
        if (_choosedData is not { mainType: (int)EnumClearanceChallengeGroup.Skill } exam) return;
        UIMgr.SetCurrentPageClearanceLevel(_nowLevel, exam.ID);
        Rank.NowLevelCCData = exam;
        LevelSwitchMgr.EnterLevel(exam.levelId, null, ActivityType.End, null, 1);
    }

    public void CB_goTo() => HelperGotoUI.Go(_choosedData?.gotoUI, true);

    public void CB_getScore()
    {
        if (_choosedData is not null)
            _claim.Send<Proto_ClearanceGetScore>(Proto_ClearanceGetScore.GetUrl(), TakeScore, _choosedData.ID);
    }

    public void CB_levelReward()
    {
        if (RankLooks.Row(_nowLevel) is not { } row) return;
        RankLooks.Offer(Localization.Get(LevelRewardKey), row.rewardShow1, IsClearanceLevelRewardCanGet(row.ID), () =>
            _claim.Send<Proto_ClearanceGetLevelReward>(Proto_ClearanceGetLevelReward.GetUrl(), body =>
            {
                Rank.UpdateData_levelRewardGot(row.ID);
                TakeReward(LevelRewardKey, body.GET_ITEMLIST);
            }, row.ID));
    }

    public void CB_clearReward()
    {
        if (RankLooks.Row(_nowLevel) is not { } row) return;
        RankLooks.Offer(Localization.Get(ClearRewardKey), row.rewardShow3, IsClearanceClearRewardCanGet(row.ID), () =>
            _claim.Send<Proto_ClearanceGetClearReward>(Proto_ClearanceGetClearReward.GetUrl(), body =>
            {
                Rank.UpdateData_clearRewardGot(row.ID);
                TakeReward(ClearRewardKey, body.GET_ITEMLIST);
            }, row.ID));
    }

    void cmd_focusOnChallenge(int in_clearanceLv, int in_challengeId)
    {
        TurnTo(in_clearanceLv);
        foreach (UICtrl_clearanceChallenge list in Lists) list.CenterOnChallenge(in_challengeId);
    }

    void TakeScore(Proto_ClearanceGetScore body)
    {
        int old = Rank.Level;
        Rank.ProtoParse_ClearanceList(body.DATA, body.LIST, false);
        UISound.Play("saodang/Play_jingyan_ui");
        if (Rank.Level > old)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ClearanceLevelUp);
            UIMgr.CmdUI<UICmd_UI_ClearanceLevelUp__SetContent>.Send(old, Rank.Level);
            Signals.Find<Signal_Player__ClearanceLevelUp>()?.Invoke(Rank.Level);
        }
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        if (this != null) RefreshStatus();
    }

    void TakeReward(string titleKey, ProtoData_Item[]? items)
    {
        Belongings.Package.UpdateData_numIncrease(items);
        Belongings.ShowReceived(items, titleKey);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        if (this != null) RefreshStatus();
    }

    /// <summary>A rank beyond the last that has challenges shows that one.</summary>
    void TurnTo(int level)
    {
        _nowLevel = Math.Max(1, Math.Min(level, GLMisc.GetClearanceChallengeLevelCount()));
        bool isReached = Rank.Level >= _nowLevel;
        uiObj_OpenNode.Active = isReached;
        uiObj_CloseNode.Active = !isReached;
        if (isReached)
        {
            Fill(uiCtrl_ability, EnumClearanceChallengeGroup.Ability, uiLabel_progressAbility);
            Fill(uiCtrl_skill, EnumClearanceChallengeGroup.Skill, uiLabel_progressSkill);
            Fill(uiCtrl_experience, EnumClearanceChallengeGroup.Experence, uiLabel_progressExperience);
        }
        GameData_ClearanceLevel? row = RankLooks.Row(_nowLevel);
        if (row is not null) uiLabel_lvNUmber.Text = row.name;
        string bullet = $"[828282]{(isReached ? "[ebb91a]" : "[828282]")}{TEXT_BRICK} [-]";
        uiLabel_clearanceLvBonus.Text = string.Join('\n', row?.intro.Split('^').Select(line => $"{bullet}{line}[-]") ?? []);
        RefreshStatus();
    }

    void Fill(UICtrl_clearanceChallenge list, EnumClearanceChallengeGroup group, Label progress)
    {
        list.ResetPanelPosition();
        list.RefreshData(Rank.OwnerPlayer, _nowLevel, group);
        VecInt2 done = list.GetProgress();
        progress.Text = $"{done.x}/{done.y}";
    }

    /// <summary>All that a claim changes.</summary>
    void RefreshStatus()
    {
        refresh_exp();
        refresh_nowChoose();
        foreach (UICtrl_clearanceChallenge list in Lists) list.RefreshStatus();
        uiObj_btnLevelRewardGot.Active = Rank.IsLevelRewardGot(_nowLevel);
        uiObj_btnLevelReward.Active = !uiObj_btnLevelRewardGot.Active && _nowLevel > 1;
        uiObj_btnClearRewardGot.Active = Rank.IsClearRewardGot(_nowLevel);
        uiObj_levelRedDot.Active = IsClearanceLevelRewardCanGet(_nowLevel);
        uiObj_clearRedDot.Active = IsClearanceClearRewardCanGet(_nowLevel);
        uiObj_prePageRedDot.Active = Enumerable.Range(1, Math.Max(0, Math.Min(Rank.Level, _nowLevel) - 1)).Any(lvHaveRedDot);
        uiObj_nextPageRedDot.Active = Enumerable.Range(_nowLevel + 1, Math.Max(0, Rank.Level - _nowLevel)).Any(lvHaveRedDot);
    }

    void refresh_exp()
    {
        if (RankLooks.Row(_nowLevel) is not { } row) return;
        (uiSprite_clearanceExpbar.FillAmount, uiLabel_clearanceExp.Text) = RankLooks.WayThrough(row) is var (have, span)
            ? ((float)Math.Min(have, span) / span, $"{Math.Min(have, span)}/{span}") : (1, "");
    }

    void refresh_nowChoose()
    {
        if (_choosedData is not { } row) return;
        uiSprite_nowIcon.Source = RankLooks.Icon(row);
        uiLabel_nowName.Text = row.name;
        uiLabel_nowDesc.Text = GLMisc.GetClearanceChallengeDesc(row);
        bool isDone = Rank.IsDone(row.ID);
        bool waits = Rank.PointsWait(row.ID);
        bool isExam = row.mainType == (int)EnumClearanceChallengeGroup.Skill;
        uiObj_pointsTaken.Active = isDone && !waits;
        (uiLabel_nowExp.Text, uiLabel_nowExp2.Text) = isDone && !waits
            ? ("", "")
            : ($"{row.rewardExp}", LevelLooks.Text("UI_Clearance__expReward", row.rewardExp));
        uiObj_btnGetScore.Active = waits;
        uiObj_btnGoSkill.Active = isExam && !waits;
        uiObj_btnGoTo.Active = !isExam && !isDone && row.gotoUI.Length > 0;
        int progress = isDone || isExam ? -1 : Singleton<ClearanceChallengeManager>.Get().GetProgress(row.ID);
        string count = $"{Math.Min(progress, row.challengeParam2)}/{row.challengeParam2}";
        uiLabel_nowProgress.Text = progress < 0 ? "" : $"{Localization.Get("UI_TaskEveryDay_v2__progress")} {count}";
    }
}
