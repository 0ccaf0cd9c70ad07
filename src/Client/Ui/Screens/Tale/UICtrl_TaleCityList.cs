namespace Kazro.Client.Ui;

/// <summary>The tabs of the tales' types.</summary>
public sealed class UICtrl_TaleCityList() : RowList<UIComponent_taleCitySlot>(columns: 1, 0, stepY: 112)
{
    public void Rebuild(List<GameData_TaleStory> rows, UI_TaleStory browser)
    {
        ClearComponent();
        foreach (GameData_TaleStory row in rows) AddRow(Rows.Count)?.Init(row.type, browser);
    }
}
