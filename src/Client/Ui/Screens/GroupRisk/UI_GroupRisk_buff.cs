namespace Kazro.Client.Ui;

/// <summary>Between two dungeons: one of two buffs for the rest of the run, or none.</summary>
public sealed class UI_GroupRisk_buff : RiskScreen
{
    const int NoBuff = 2, RowStep = 210, MarkerSpan = 820, BarWidth = 835;

    /// <summary>The player doesn't want to be asked again whether he really takes none.</summary>
    public static bool blockHint;

    public Transform uiTrans_buffList, uiTransRewardRoot, uiTransArrowRoot;
    public SceneObject uiObjEmptyHint, uiObjBlockMark, uiObjTake;
    public UICtrl_GroupRisk_standing[] arrComponent_standing = [];

    readonly List<UIComponent_GroupRisk_dungeonBuff> _listComponent = [];
    List<GameData_LongLevelBuff> _buffData = [];
    List<SceneObject> uiObjRewardList = [];
    int _buffIndex = -1;
    bool _blockBeforeContinue;

    public override void Init()
    {
        base.Init();
        UIMgr.LetHandsRest();  // who still fights turns no buff down
        setInitReward();
        ShowStandings(arrComponent_standing);
        refreshProg();
        refreshBuffList();
        uiObjEmptyHint.Active = false;
        uiObjBlockMark.Active = blockHint;
    }

    public void CB_conitinue()
    {
        if (!IsVisible) return;  // a second press while it closes
        if (_buffIndex is NoBuff or < 0) TakeNone();
        else if (_buffData.ElementAtOrDefault(_buffIndex) is { } chosen)
        {
            Signals.Find<Signal_Play_GroupRisk__ConfirmBuff>()?.Invoke(chosen.ID);
            closeMe();
        }
    }

    public void CB_blockHint() => uiObjBlockMark.Active = blockHint = !blockHint;
    public void CB_emptyBuffCancel()
    {
        blockHint = _blockBeforeContinue;
        uiObjEmptyHint.Active = false;
    }

    public void CB_emptyBuffConfirm()
    {
        uiObjEmptyHint.Active = false;
        closeMe();
    }

    public void CB_exit() => AskToGiveUp();
    public void CB_team() => LevelSwitchMgr.Open(Name_UI.UI_GroupRisk);

    public void CB_help()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelQuit_help);
        UIMgr.CmdUI<UICmd_UI_LevelQuit_help__setContent>.Send();
    }

    public void CB_showReward(SceneObject rewardObj)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GroupRisk_showReward);
        UIMgr.CmdUI<UICmd_UI_GroupRisk_showReward__SetContent>.Send(RewardsOf(uiObjRewardList.IndexOf(rewardObj)), false, true);
    }

    // A slip of the finger must not cost the buff.
    internal override bool TakesBackKey()
    {
        if (uiObjEmptyHint.Active) CB_emptyBuffCancel();
        else TakeNone();
        return true;
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Combat__RefreshRiskGroup>(_ => ShowStandings(arrComponent_standing));
        _signals.Listen<Signal_Play_GroupRisk__SelectBuff>(Callback_SelectBuff);
    }

    protected override void refreshProg()
    {
        uiLabel_prog.Text = $"{Passed}";
        uiSprite_prog.Width = (int)(PassedShare * BarWidth);
        for (int i = 0; i < uiObjRewardList.Count; i++) uiObjRewardList[i].Active = i < Passed;
    }

    void TakeNone()
    {
        _blockBeforeContinue = blockHint;
        if (blockHint) closeMe();
        else
        {
            uiObjEmptyHint.Active = true;
            uiObjBlockMark.Active = false;
        }
    }

    void setInitReward()
    {
        if (_maxDungeon == 0) return;
        uiObjRewardList = [.. uiTransRewardRoot.Children.Select(static marker => marker.Object)];
        foreach ((int i, Transform arrow) in uiTransArrowRoot.Children.Index())
        {
            if (!(arrow.Object.Active = i < Math.Min(_maxDungeon, uiObjRewardList.Count))) continue;
            int x = MarkerSpan / _maxDungeon * (i + 1) - MarkerSpan / 2;
            GLMisc.SetLocalX(arrow, x);
            GLMisc.SetLocalX(uiObjRewardList[i].Transform, x);
        }
    }

    void refreshBuffList()
    {
        _buffData = Play.GetAllRandomBuff();
        _listComponent.Clear();
        foreach (int index in Enumerable.Range(0, _buffData.Count).Append(NoBuff))
        {
            const string Row = Name_UIComponent.UIComponent_GroupRisk_dungeonBuff;
            if (GLMisc.GetUIComponent<UIComponent_GroupRisk_dungeonBuff>(Row, uiTrans_buffList) is not { } row) continue;
            row.Object.Name = $"{Row}_{_listComponent.Count}";
            row.Init(index, _buffData.ElementAtOrDefault(index));
            GLMisc.SetLocalXY(row.Transform, 0, RowStep - RowStep * _listComponent.Count);
            _listComponent.Add(row);
        }
        Callback_SelectBuff(-1);
    }

    void Callback_SelectBuff(int buffIndex)
    {
        _buffIndex = buffIndex;
        if (buffIndex >= 0) Interface.Selected = uiObjTake;  // who uses keys takes it next
        foreach (UIComponent_GroupRisk_dungeonBuff row in _listComponent) row.SetSelectBuff(row.BuffIndex == buffIndex);
    }
}
