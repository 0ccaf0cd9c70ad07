namespace Kazro.Client.Ui;

/// <summary>A card of the task list: what to do, what it pays, and how to get there.</summary>
public sealed class UIComponent_stepSlot : UIComponentBase
{
    const int NUMBER_ITEM = 2;
    /// <summary>Of the button that leads there: alone, and beside the one for the trace.</summary>
    const float WholeWidth = 372, HalfWidth = 180;

    public Label uiLabel_taskTitle, uiLabel_taskNumber, uiLabel_taskGoal, uiLabel_taskDesc;
    /// <summary>What an empty card shows, and what one with a step.</summary>
    public SceneObject uiObj_noneNode, uiObj_taskNode;
    public SceneObject uiObj_btnTrack, uiObj_btnTracking, uiObj_btnDetail, uiObj_btnAcceptable,
        uiObj_btnGoto, uiObj_labelComplete;
    public UIComponent_item[] uiArrayScript_item = new UIComponent_item[NUMBER_ITEM];

    /// <summary>The step has a place in the world.</summary>
    bool _showTrace;

    public StepData? Step { get; private set; }

    public override void Reset()
    {
        Step = null;
        _showTrace = false;
        uiLabel_taskTitle.Text = uiLabel_taskNumber.Text = uiLabel_taskGoal.Text = uiLabel_taskDesc.Text = "";
        uiObj_btnAcceptable.Active = uiObj_btnDetail.Active = true;
        uiObj_btnGoto.Active = uiObj_labelComplete.Active = uiObj_btnTrack.Active = uiObj_btnTracking.Active = false;
        foreach (UIComponent_item item in uiArrayScript_item)
        {
            item.Reset();
            item.Object.Active = false;
        }
        GLMisc.SetSpriteEnable(Object, true);
        Transform.LocalScale = Vector3.One;
    }

    public void Init(StepData? in_step)
    {
        Reset();
        uiObj_noneNode.Active = in_step is null;
        uiObj_taskNode.Active = in_step is not null;
        if (in_step is null) return;
        Step = in_step;
        TaskData data = in_step.Data;
        _showTrace = data.pointerName.Length > 0;
        uiLabel_taskTitle.Text = data.name;
        uiLabel_taskNumber.Text = data.taskNumber;
        uiLabel_taskDesc.Text = data.stepIntro == data.taskGoal ? "" : data.stepIntro;
        uiLabel_taskGoal.Text = data.taskGoal;
        uiObj_btnDetail.Active = data.taskDetail.Length > 0;
        ShowRewards(data.rewardShow);
        TaskManager tasks = Singleton<TaskManager>.Get();
        bool isDone = tasks.GetLocalStepStatus(data.uniID) == (int)EnumTaskStepStatus.Completed;
        bool canClaim = !isDone && tasks.IsLocalStepCanComplete(data.uniID);
        uiObj_labelComplete.Active = isDone;
        uiObj_btnAcceptable.Active = canClaim;
        // A way that leads nowhere isn't offered.
        uiObj_btnGoto.Active = !isDone && !canClaim && (data.Port is not null || data.gotoUI.Length > 0);
        uiObj_btnGoto.GetComponent<Sprite>()!.Width = _showTrace ? HalfWidth : WholeWidth;
    }

    void ShowRewards(string rewards)
    {
        List<List<int>> entries = GLMisc.ParseMultiIntFromStr(rewards);
        for (int i = 0; i < Math.Min(entries.Count, NUMBER_ITEM); i++)
        {
            if (entries[i] is not [var id, var count, var star, var level]) continue;
            UIComponent_item cell = uiArrayScript_item[NUMBER_ITEM - 1 - i];
            cell.Object.Active = true;
            cell.Init(new ProtoData_Item { cItemId = id, itemNum = count, star = star, level = level });
            cell.BottomTextWhite();
        }
    }

    protected override void Update()
    {
        if (Step is not { } step) return;
        TaskManager tasks = Singleton<TaskManager>.Get();
        bool canTrace = _showTrace && tasks.GetLocalStepStatus(step.Data.uniID) == (int)EnumTaskStepStatus.Processing
            && !tasks.IsLocalStepCanComplete(step.Data.uniID);
        bool isTraced = UI_TaskCompass.NowTraceUniId == step.Data.uniID;
        GLMisc.SetActive(uiObj_btnTrack, canTrace && !isTraced);
        GLMisc.SetActive(uiObj_btnTracking, canTrace && isTraced);
    }

    public void CB_getReward()
    {
        if (Step is { } step) Singleton<TaskManager>.Get().AddToWaitComplete(step.AcquireId, step.Data.uniID);
    }

    public void CB_trace()
    {
        if (Step is { } step) UI_TaskCompass.SetTrace(step.Data.uniID);
    }

    public void CB_noTrace() => UI_TaskCompass.SetTrace(-1);

    public void CB_showDetail()
    {
        if (Step is { } step) UI_PopConfirm.Tell(step.Data.taskDetail);
    }

    public void CB_goto()
    {
        if (Step is not { } step) return;
        if (step.Data.Port is not { } port)
        {
            HelperGotoUI.Go(step.Data.gotoUI, true);
            return;
        }
        if (UI_Teleport.IsOpen(port))
        {
            UI_Teleport.StartWorldId = port.portWorldId;
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Teleport);
            return;
        }
        UI_FloatText.Tell("WorldWarpBubble_goto", Localization.Get("Code_teleport_notOpen"));
    }
}
