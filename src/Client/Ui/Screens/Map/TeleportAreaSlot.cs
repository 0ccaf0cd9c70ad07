namespace Kazro.Client.Ui;

/// <summary>
/// An area of a city: marked when the traced task lies in it, with a dot while it has a random play that the player hasn't seen.
/// </summary>
public sealed class TeleportAreaSlot : TappedRow
{
    static readonly Color Grey = new(0.62f, 0.7f, 0.78f);

    public SceneObject uiObj_unchoose, uiObj_choosed, uiObj_lock, uiObj_taskPos, uiObj_redDot;
    public Label uiLabel_name;

    UIComponent_teleportCity _parent;

    public GameData_Teleport AreaData { get; private set; }

    public void Init(UIComponent_teleportCity in_owner, GameData_Teleport in_areaData)
    {
        _parent = in_owner;
        AreaData = in_areaData;
        Object.Name = $"Area{in_areaData.areaId}";
        uiLabel_name.Text = in_areaData.areaName;
        SetChoosed(false);
        uiObj_lock.Active = UI_Teleport.IsAreaHaveNoneOpenTeleport(AreaData.areaId);
        uiObj_taskPos.Active = UI_Teleport.TracedPlace()?.Port.areaId == AreaData.areaId;
        uiObj_redDot.Active = HintObject_Clearance__Map_RandomPlay.IsAreaRamdomNotShow(AreaData.areaId);
    }

    public bool IsChoosed() => uiObj_choosed.Active;

    public void SetChoosed(bool in_choosed)
    {
        uiObj_choosed.Active = in_choosed;
        uiObj_unchoose.Active = !in_choosed;
        uiLabel_name.Color = in_choosed ? Color.White : Grey;
    }

    public override void CB_Click() => DoClick();

    public void DoClick()
    {
        if (UI_Teleport.Open is not { } map) return;
        map.CallBack_areaClicked(AreaData);
        if (!uiObj_redDot.Active) return;
        uiObj_redDot.Active = false;
        HintObject_Clearance__Map_RandomPlay.RemoveRandomAreaId(AreaData.areaId);
        _parent.CheckRedDot();
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }
}
