namespace Kazro.Client.Ui;

/// <summary>The cities beside the map; the chosen one unfolds into its areas.</summary>
public sealed class UICtrl_teleportCity() : RowList<UIComponent_teleportCity>(1, 0, CityHeight)
{
    const float CityHeight = 116;

    /// <summary>Chooses the area of a world, or else the last one of the first city.</summary>
    public void RefreshData(List<List<GameData_Teleport>> in_cityList, int in_defaultWorldId)
    {
        ClearComponent();
        foreach (List<GameData_Teleport> areas in in_cityList) AddRow(Rows.Count)?.Init(this, areas);
        GameData_Teleport? port = UI_Teleport.GetTeleportDataOfWorldId(in_defaultWorldId);
        TeleportAreaSlot? own = port is null
            ? null
            : Rows.LastOrDefault(row => row.CityId == UI_Teleport.WorldOf(port)?.city)
                ?.ListSlot.Find(slot => slot.AreaData.areaId == port.areaId);
        (own ?? Rows.FirstOrDefault()?.ListSlot.LastOrDefault())?.DoClick();
    }

    /// <summary>Only marks: the map stays as it is. With -1, the city's last area is marked.</summary>
    public void CallBack_chooseCity(int in_cityId, int in_defaultAreaId)
    {
        float y = 0;
        foreach (UIComponent_teleportCity city in Rows)
        {
            city.SetChoosed(city.CityId == in_cityId, in_defaultAreaId);
            GLMisc.SetLocalY(city.Transform, y);
            y += city.GetDungeonOffsetY() - CityHeight;
        }
        if (-y <= uiScrollView.Size.Y) ResetPanelPosition();
    }
}
