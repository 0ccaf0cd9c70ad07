namespace Kazro.Client.Ui;

/// <summary>Side stories to choose from, in a talk.</summary>
public sealed class UI_TaleDialogChoose : UIBase
{
    const int Waiting = -2, Nothing = -1, Pitch = 150;

    public SceneObject uiObj_content;
    public Transform uiTrans_addTo;

    readonly List<UIComponent_taleDialogChoose> _listComponent = [];

    /// <summary>-2 while nothing is chosen, -1 when the list was closed.</summary>
    public int GetBrunchChooseIndex { get; private set; } = Waiting;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaleDialogChoose__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        Clear();
    }

    // The story waits for an answer, and closes the screen itself.
    internal override bool TakesBackKey()
    {
        CB_close();
        return true;
    }

    void Clear()
    {
        _listComponent.ReleaseAll();
        GetBrunchChooseIndex = Waiting;
        uiObj_content.Active = false;
    }

    void cmd_setContent(List<string> in_listStepInfo)
    {
        Clear();
        List<(int Index, GameData_TaleStory Tale)> offer = [];
        for (int i = 0; i < in_listStepInfo.Count; i++)
            if (in_listStepInfo[i].Split('#') is [var step, var state]
                && Candidate(GLMisc.ToInt(step), GLMisc.ToInt(state)) is { } tale)
            {
                offer.Add((i, tale));
            }
        if (offer.Count < 2)
        {
            setChoose(offer is [var only] ? only.Index : Nothing);
            return;
        }

        uiObj_content.Active = true;
        foreach ((int index, GameData_TaleStory tale) in offer)
        {
            if (GLMisc.GetUIComponent<UIComponent_taleDialogChoose>(Name_UIComponent.UIComponent_taleDialogChoose,
                uiTrans_addTo) is not { } row)
            {
                return;
            }
            row.Object.Name = $"{Name_UIComponent.UIComponent_taleDialogChoose}_{index}({tale.stepID})";
            row.Init(tale.taleNotify, tale.taleName, index);
            GLMisc.SetLocalXY(row.Transform, 0, -Pitch * _listComponent.Count);
            _listComponent.Add(row);
        }
    }

    static GameData_TaleStory? Candidate(int stepId, int treeState)
    {
        if (GLMisc.GetTaskDataByUniID(GLMisc.GetCommonTaskUniIDByStepId(stepId)) is not { } step
            || Singleton<TaleManager>.Get().GetTaleDataOfStepID(stepId) is not { } tale)
        {
            return null;
        }
        var wanted = (EnumTaskStepStatus)GLMisc.ConvertBehaviourToTaskStepStatus(treeState);
        bool isTooEarly = GLMisc.GetCommonTaskUniIDByStepId(step.showAfterStepComplete) >= 0
            && TaleManager.StatusOf(step.showAfterStepComplete) != EnumTaskStepStatus.Completed;
        bool isAsGoodAsDone = wanted == EnumTaskStepStatus.Processing
            && Singleton<TaskManager>.Get().IsLocalStepCanComplete(step.uniID);
        return TaleManager.StatusOf(stepId) == wanted && !isTooEarly && !isAsGoodAsDone
            && TaleConditions.isStepAcquireConditionFullFill(step.acquireCond)
            && TaleConditions.isTaleChooseShowConditionFit(tale.acquireCond)
            ? tale
            : null;
    }

    public void setChoose(int in_index) => GetBrunchChooseIndex = in_index;

    public void CallBack_choose(int in_index) => setChoose(in_index);

    public void CB_close() => setChoose(Nothing);
}
