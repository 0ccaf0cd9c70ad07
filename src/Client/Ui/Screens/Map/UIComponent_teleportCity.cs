namespace Kazro.Client.Ui;

/// <summary>A city in the list beside the map, with the slots of its areas.</summary>
public sealed class UIComponent_teleportCity : TappedRow
{
    const float _SLOT_OFFSET_Y = -70;
    const int None = -1;

    public SceneObject uiObj_unchoose, uiObj_choosed, uiObj_redDot;
    public Label uiLabel_name, uiLabel_name2;
    public Transform uiTrans_slotAddNode;
    public TeleportAreaSlot SlotBase;

    UICtrl_teleportCity? _owner;

    public List<TeleportAreaSlot> ListSlot { get; } = [];
    public int CityId { get; private set; } = None;

    public override void Reset()
    {
        base.Reset();
        foreach (TeleportAreaSlot slot in ListSlot) Objects.DestroyNow(slot.Object);
        ListSlot.Clear();
        _owner = null;
        CityId = None;
        SetChoosed(false, None);
        CheckRedDot();
    }

    public void Init(UICtrl_teleportCity in_owner, List<GameData_Teleport> in_listArea)
    {
        GameData_World world = UI_Teleport.WorldOf(in_listArea[0])!;
        _owner = in_owner;
        CityId = world.city;
        uiLabel_name.Text = uiLabel_name2.Text = world.cityName;
        foreach (GameData_Teleport area in in_listArea)
        {
            TeleportAreaSlot slot = Objects.Copy(SlotBase, uiTrans_slotAddNode);
            slot.Object.Active = true;
            GLMisc.SetLocalXY(slot.Transform, 0, _SLOT_OFFSET_Y * ListSlot.Count);
            slot.Init(this, area);
            ListSlot.Add(slot);
        }
        CheckRedDot();
    }

    public void CheckRedDot() => uiObj_redDot.Active = ListSlot.Exists(static slot => slot.uiObj_redDot.Active);

    public bool IsChoosed() => uiObj_choosed.Active;

    public float GetDungeonOffsetY() => IsChoosed() ? _SLOT_OFFSET_Y * ListSlot.Count : 0;

    public void SetChoosed(bool in_choosed, int in_defaultAreaId)
    {
        uiObj_choosed.Active = in_choosed;
        uiObj_unchoose.Active = !in_choosed;
        chooseSlot(!in_choosed ? None : in_defaultAreaId == None ? ListSlot[^1].AreaData.areaId : in_defaultAreaId);
    }

    public void chooseSlot(int in_areaId)
    {
        foreach (TeleportAreaSlot slot in ListSlot) slot.SetChoosed(slot.AreaData.areaId == in_areaId);
    }

    public override void CB_Click() => _owner?.CallBack_chooseCity(CityId, None);
}
