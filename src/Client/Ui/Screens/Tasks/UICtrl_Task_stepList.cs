namespace Kazro.Client.Ui;

/// <summary>Task steps as a strip of cards.</summary>
public sealed class UICtrl_Task_stepList : DynamicList<UIComponent_stepSlot, StepData>
{
    const int Cards = 8, Pitch = 463, FirstX = -697, Y = -35;
    /// <summary>The view is filled up with empty cards.</summary>
    const int FewestCards = 3;

    /// <summary>Steps that are done, and all that are listed.</summary>
    public VecInt2 GetCompleteNumber =>
        new(_listItemData.Count(
            static step => Singleton<TaskManager>.Get().GetLocalStepStatus(step.Data.uniID) == (int)EnumTaskStepStatus.Completed),
            _listItemData.Count);

    /// <summary>Whether the step waits for no other one that isn't done.</summary>
    public static bool IsStepCanShowOnUI(TaskData? in_data)
    {
        if (in_data is null or { showAfterStepComplete: <= 0 }) return in_data is not null;
        int before = GLMisc.GetCommonTaskUniIDByStepId(in_data.showAfterStepComplete);
        TaskManager tasks = Singleton<TaskManager>.Get();
        return tasks.GetLocalStepStatus(before) == (int)EnumTaskStepStatus.Completed || tasks.IsLocalStepCanComplete(before);
    }

    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_hori(uiPanel, 0);

    /// <summary>Shows these steps where the list stands.</summary>
    public void RefreshData(List<StepData> steps)
    {
        ClearComponent();
        init(steps);
        for (int i = 0; i < Math.Max(FewestCards, Math.Min(Cards, _listItemData.Count)); i++)
        {
            if (GLMisc.GetUIComponent<UIComponent_stepSlot>(Name_UIComponent.UIComponent_stepSlot, uiTrans_addTo) is not { } card)
                return;
            card.Init(i < _listItemData.Count ? _listItemData[i] : null);
            card.Transform.LocalPosition = new Vector3(FirstX + Pitch * i, Y, 0);
            _listComponent.Add(card);
        }
        KeepPlace();
    }

    public override void init(List<StepData> listData)
    {
        _DRAG_DIRECTION = 1;
        _SHOW_SIZE = 3.8f;
        _NUMBER_PER_LINE = 1;
        _MAX_ITEM_SHOW_LINE = Cards;
        _REFRESH_THRESHOLD = -Pitch;
        _FIX_OFFSET = -Pitch / 2;
        base.init(listData);
    }

    protected override void initItemListData(List<StepData> listData) =>
        _listItemData.AddRange(listData.Where(static step => IsStepCanShowOnUI(step.Data)));
    protected override void callback_refreshItem(UIComponent_stepSlot in_component, StepData in_data, int in_index) =>
        in_component.Init(in_data);

    // The first ones are in view without scrolling.
    protected override int findIndex(int in_uniId) =>
        _listItemData.FindIndex(step => step.Data.uniID == in_uniId) is >= FewestCards and var at ? at : -1;
}
