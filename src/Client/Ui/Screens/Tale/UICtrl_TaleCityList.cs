namespace Kazro.Client.Ui;

/// <summary>The tabs of the tales' types.</summary>
public sealed class UICtrl_TaleCityList() : RowList<UIComponent_taleCitySlot>(columns: 1, 0, stepY: 112)
{
    public void Rebuild(List<GameData_TaleStory> in_rows, UI_TaleStory in_browser)
    {
        ClearComponent();
        foreach (GameData_TaleStory row in in_rows) AddRow(Rows.Count)?.Init(row.type, in_browser);
    }
}
