/*
 * Holds the header of a group and the slots of its activities, which Init copies from
 * ActivitySlotBase and Reset destroys. A tap on the header goes up to UICtrl_ActivityTypeList,
 * which folds and unfolds groups through SetChoosed and places them by GetDungeonOffsetY.
 * Unfolding chooses one slot, and that slot reports to UI_Activity. Whether the group is unfolded
 * isn't stored apart: it is the active state of uiTrans_activitySlotAddNode.
 */
namespace Kazro.Client.Ui;

/// <summary>A group of the hub's list, with its activities below it while it is unfolded.</summary>
public sealed class UIComponent_activityTypeSlot : TappedRow
{
    const float _ACTIVITY_SLOT_OFFSET_Y = -70;

    public SceneObject uiObj_unchoose, uiObj_choose, uiObj_redDot;
    public Label uiLabel_name, uiLabel_name2;
    public Sprite uiSprite_tab_bg1, uiSprite_tab_bg2;
    public Transform uiTrans_activitySlotAddNode;
    public ActivitySlot ActivitySlotBase;

    readonly List<ActivitySlot> _listActivity = [];
    UICtrl_ActivityTypeList? _owner;

    public int ActivitySort { get; private set; } = -1;
    public bool IsChoosed => uiTrans_activitySlotAddNode.Object.Active;

    public override void Reset()
    {
        base.Reset();
        // The slots are destroyed and the list emptied before SetChoosed runs, as that method
        // walks the list and would touch destroyed slots.
        foreach (ActivitySlot slot in _listActivity) Objects.DestroyNow(slot.Object);
        _listActivity.Clear();
        SetChoosed(false, null);
        uiLabel_name.Text = uiLabel_name2.Text = "";
        _owner = null;
        ActivitySort = -1;
    }

    /// <summary>
    /// Expects a row that has been Reset: slots are appended, so a second Init would put the
    /// activities below the first ones again. Without an owner or activities the row stays as it
    /// is.
    /// </summary>
    public void Init(UICtrl_ActivityTypeList? in_owner, int in_sort, List<ProtoData_Activity_ActivityData>? activities)
    {
        if (in_owner == null || activities is not { Count: > 0 }) return;
        _owner = in_owner;
        ActivitySort = in_sort;
        uiLabel_name.Text = uiLabel_name2.Text = Localization.Get($"Code_UI_Activity__sort{in_sort}");
        // A single activity with tab_type 1 gives the whole group that look.
        if (GLMisc.GetTabSprite(activities.Exists(static activity => activity.tab_type == 1) ? 1 : 0) is { } look)
            uiSprite_tab_bg1.Source = uiSprite_tab_bg2.Source = look;
        foreach (ProtoData_Activity_ActivityData activity in activities.OrderBy(static activity => activity.act_id))
        {
            ActivitySlot slot = Objects.Copy(ActivitySlotBase, uiTrans_activitySlotAddNode);
            slot.Object.Name = $"Activity{activity.act_id}";
            slot.Object.Active = true;
            // Count is read before the slot is added, so the slots stand at y 0, -70 and -140.
            slot.Transform.LocalPosition = new Vector3(0, _ACTIVITY_SLOT_OFFSET_Y * _listActivity.Count, 0);
            slot.Init(this, activity);
            _listActivity.Add(slot);
        }
        ShowRedDot();
    }

    public override void CB_Click() => _owner.OrNull()?.CallBack_chooseActivity(ActivitySort, null);

    /// <summary>
    /// Negative, because rows run downwards: unfolded with three slots it is -210.
    /// </summary>
    public float GetDungeonOffsetY() => IsChoosed ? _ACTIVITY_SLOT_OFFSET_Y * _listActivity.Count : 0;

    /// <param name="in_activity">None for the first.</param>
    public void SetChoosed(bool in_choosed, ProtoData_Activity_ActivityData? in_activity)
    {
        uiObj_unchoose.Active = !in_choosed;
        uiObj_choose.Active = uiTrans_activitySlotAddNode.Object.Active = in_choosed;
        // With each slot unchosen first, the wanted one is chosen anew below and so reports to
        // UI_Activity.
        foreach (ActivitySlot slot in _listActivity) slot.SetChoosed(false);
        if (in_choosed && _listActivity.Count > 0) CallBack_chooseActivity(in_activity ?? _listActivity[0].Activity);
    }

    public void CallBack_chooseActivity(ProtoData_Activity_ActivityData? in_activity)
    {
        foreach (ActivitySlot slot in _listActivity)
            if (slot.Activity != in_activity) slot.SetChoosed(false);
            else if (!slot.IsChoosed) slot.SetChoosed(true);
    }

    /// <summary>The player has looked at an activity: it isn't new any more.</summary>
    public void MarkSeen(int activityId)
    {
        if (!IsChoosed
            || _listActivity.Find(slot => slot.Activity?.act_id == activityId && slot.uiObj_redDot.Active) is not { } seen)
        {
            return;
        }
        // Must precede ShowRedDot, which derives the group's dot from those of its slots: with two
        // new activities, seeing one leaves the group's dot on.
        seen.uiObj_redDot.Active = false;
        HintObject_Activity.RemoveActivityIdFromLocalcache(activityId);
        ShowRedDot();
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    void ShowRedDot() => uiObj_redDot.Active = _listActivity.Exists(static slot => slot.uiObj_redDot.Active);
}
