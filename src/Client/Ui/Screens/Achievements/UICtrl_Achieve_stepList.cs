namespace Kazro.Client.Ui;

/// <summary>Achievements, two to a line.</summary>
public sealed class UICtrl_Achieve_stepList : DynamicList<UIComponent_achieve_stepSlot, StepData>
{
    const int Columns = 2, Lines = 6, StepX = 909, StepY = 464, FirstX = -469, FirstY = 77;
    /// <summary>These are in view without scrolling.</summary>
    const int FirstInView = 3;

    /// <summary>Those that are earned, and all that are listed.</summary>
    public VecInt2 GetCompleteNumber =>
        new(_listItemData.Count(
            static step => Singleton<TaskManager>.Get().GetLocalStepStatus(step.Data.uniID) == (int)EnumTaskStepStatus.Completed),
            _listItemData.Count);

    public void ResetPanelPosition() => uiScrollView.ResetPosition();

    /// <summary>Shows these achievements where the list stands.</summary>
    public void RefreshData(List<StepData> steps)
    {
        ClearComponent();
        init(steps);
        for (int i = 0; i < Math.Min(Columns * Lines, _listItemData.Count); i++)
        {
            if (_listComponent.AddPooled(nameof(UIComponent_achieve_stepSlot), uiTrans_addTo) is not { } card) return;
            card.Init(_listItemData[i]);
            GLMisc.SetLocalXY(card.Transform, FirstX + i % Columns * StepX, FirstY - i / Columns * StepY);
        }
        KeepPlace();
    }

    public override void init(List<StepData> listData)
    {
        _DRAG_DIRECTION = 0;
        _SHOW_SIZE = 1.5f;
        _NUMBER_PER_LINE = Columns;
        _MAX_ITEM_SHOW_LINE = Lines;
        _REFRESH_THRESHOLD = StepY;
        _FIX_OFFSET = StepY;
        base.init(listData);
    }

    protected override void initItemListData(List<StepData> listData) =>
        _listItemData.AddRange(listData.Where(static step => UICtrl_Task_stepList.IsStepCanShowOnUI(step.Data)));

    protected override void callback_refreshItem(UIComponent_achieve_stepSlot in_component, StepData in_data, int in_index) =>
        in_component.Init(in_data);

    protected override int findIndex(int in_uniId) =>
        _listItemData.FindIndex(step => step.Data.uniID == in_uniId) is >= FirstInView and var at ? at : -1;
}
