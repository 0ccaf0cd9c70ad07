namespace Kazro.Client.Ui;

/// <summary>A tale as far as it is told, and its reward.</summary>
public sealed class UI_TaleDetail : UIBase
{
    const int None = -1, _BLOCK_INTERVAL_Y = 16;

    public SceneObject[] uiArrObj_star;
    public Label uiLabel_notify, uiLabel_name;
    public Sprite uiSprite_icon;
    public Transform uiTrans_addTo;
    public SceneObject uiObj_previewReward, uiObj_getReward, uiObj_completed;
    public MoreIndicator uiScript_more;

    readonly List<UIComponent_taleDetailBlock> _listBlocks = [];
    int _taleId = None;

    static TaleManager Tales => Singleton<TaleManager>.Get();

    int RewardStep => Tales.GetTaleSteps(_taleId) is [.., var last] ? GLMisc.GetCommonTaskUniIDByStepId(last.rewardStepId) : None;

    public static void Show(int taleId)
    {
        Singleton<TaskManager>.Get().ForgetNewTales();  // they are about to open it too
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaleDetail);
        UIMgr.CmdUI<UICmd_UI_TaleDetail__SetContent>.Send(taleId);
    }

    /// <summary>The story is over, and its reward waits.</summary>
    public static bool IsTaleRewardCanGet(int in_taleId)
    {
        if (Tales.GetTaleSteps(in_taleId) is not [.., var last] steps
            || Tales.GetTaleStatus(in_taleId, -1) != EnumTaleStatus.Completed)
        {
            return false;
        }
        return TaleManager.StatusOf((steps.Find(static row => row.rewardStepId > 0) ?? last).rewardStepId)
            == EnumTaskStepStatus.Processing;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaleDetail__SetContent)cmd_setContent);

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Task__StepAccept>(_ => Refresh());
        _signals.Listen<Signal_Task__StepComplete>(_ => Refresh());
    }

    public override void Init()
    {
        base.Init();
        _taleId = None;
        _listBlocks.ReleaseAll();
    }

    void cmd_setContent(int in_taleId)
    {
        _taleId = in_taleId;
        Refresh();
    }

    void Refresh()
    {
        if (Tales.GetTaleSteps(_taleId) is not [var first, ..] steps) return;
        bool hasBegun = Tales.GetTaleStatus(_taleId, -1) != EnumTaleStatus.None, isReceived = Tales.IsRewardReceived(_taleId);
        uiLabel_notify.Text = first.taleNotify;
        uiLabel_name.Text = hasBegun ? first.taleName : "???";
        uiSprite_icon.Source = UIAtlasMgr.Tale.GetSprite(first.taleIcon);
        uiSprite_icon.IsGrey = !hasBegun;
        UIComponent_tale.ShowDifficulty(uiArrObj_star, first.taleDiff);
        _listBlocks.ReleaseAll();
        if (hasBegun) AddBlocks(steps);
        uiScript_more.Measure();

        uiObj_completed.Active = isReceived;
        uiObj_previewReward.Active = !isReceived;
        uiObj_getReward.Active = !isReceived;
        if (!isReceived) GLMisc.SetButtonEnable(uiObj_getReward, IsTaleRewardCanGet(_taleId), true);
    }

    void AddBlocks(List<GameData_TaleStory> steps)
    {
        for (int i = 0, y = 0; i < steps.Count; i++)
        {
            if (GLMisc.GetUIComponent<UIComponent_taleDetailBlock>(Name_UIComponent.UIComponent_taleDetailBlock,
                uiTrans_addTo) is not { } block)
            {
                return;
            }
            block.Object.Name = $"{Name_UIComponent.UIComponent_taleDetailBlock}_{i}";
            block.Init(steps[i], i + 1);
            GLMisc.SetLocalXY(block.Transform, 0, y);
            y -= _BLOCK_INTERVAL_Y + block.BlockHeight;
            _listBlocks.Add(block);
        }
    }

    public void CB_previewReward()
    {
        if (GLMisc.GetTaskDataByUniID(RewardStep) is not { } step) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_noItem);
        UIMgr.CmdUI<UICmd_UI_Tooltip_reward__setContent>.Send(Localization.Get("UI_TaskDelegate__bonus"),
            Prizes.ItemsOf(step.rewardShow));
    }

    public void CB_getReward() => Singleton<TaskManager>.Get().TryCompleteLocalStep(RewardStep, true);

    public void CB_clickBackground()
    {
        if (InAnimation) return;
        UI_TaleStory.Open?.uiCtrl_tales.RefreshRedDot();
        closeMe();
    }
}
