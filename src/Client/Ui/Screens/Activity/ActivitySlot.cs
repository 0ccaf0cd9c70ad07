/*
 * Shows one activity below its group and passes taps on. A press that counts as a tap goes to the
 * owning group, which calls SetChoosed on its slots; the slot that becomes chosen then tells
 * UI_Activity to show its activity. A tap therefore changes nothing here directly, and has no
 * effect until Init has set the owner.
 */
namespace Kazro.Client.Ui;

/// <summary>An activity in its group.</summary>
public sealed class ActivitySlot : Component, ITapHandler, IDragHandler
{
    public SceneObject uiObj_bgUnchoose, uiObj_bgChoosed, uiObj_redDot;
    public Label uiLabel_title;

    UIComponent_activityTypeSlot? _owner;
    CommonEffect? _effect;
    Tap _tap;

    public ProtoData_Activity_ActivityData? Activity { get; private set; }
    public bool IsChoosed => uiObj_bgChoosed.Active;

    public void Init(UIComponent_activityTypeSlot? in_owner, ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_owner == null || in_activity is null) return;
        _owner = in_owner;
        Activity = in_activity;
        uiLabel_title.Text = in_activity.name;
        uiObj_redDot.Active = HintObject_Activity.IsNew(in_activity.act_id);
        SetChoosed(false);
    }

    public void SetChoosed(bool in_choosed)
    {
        uiObj_bgUnchoose.Active = !in_choosed;
        uiObj_bgChoosed.Active = in_choosed;
        uiLabel_title.Color = in_choosed ? Color.White : Color.Black;
        if (!in_choosed)
        {
            DestroyEff();
            return;
        }
        // Choosing a chosen slot again keeps the running effect: a second one would overwrite the
        // only reference by which DestroyEff can remove the first.
        if (_effect == null) _effect = GLMisc.PlayUIEffect("eff_UI_guankaxuanzhong", Transform, false);
        UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)?.CallBack_activityClicked(Activity);
    }

    public void DestroyEff()
    {
        if (_effect != null) Objects.Destroy(_effect!.Object);
        _effect = null;
    }

    public void OnDrag(Vector2 delta) => _tap.Drag(delta);

    public void OnPress(bool pressed)
    {
        if (!_tap.Press(pressed)) return;
        InterfaceSounds.Want(InterfaceSound.Press);
        _owner.OrNull()?.CallBack_chooseActivity(Activity);
    }
}
