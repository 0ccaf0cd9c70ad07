namespace Kazro.Client.Ui;

/// <summary>What is special about a dungeon of a run: rows as tall as their texts need.</summary>
public sealed class UICtrl_GroupRisk_designList() : RowList<UIComponent_GroupRisk_dungeonDesign>(columns: 1, stepX: 0, stepY: 0)
{
    const int _HEIGHT_INCRE = 22;

    public void RefreshData(List<GameData_LongLevelTutorial>? in_listDes)
    {
        ClearComponent();
        ResetPanelPosition();
        int top = 0;
        foreach (GameData_LongLevelTutorial design in in_listDes ?? [])
        {
            if (AddRow($"{Rows.Count}({design.ID})") is not { } row) continue;
            row.Init(design);
            GLMisc.SetLocalY(row.Transform, top);
            top -= row.GetEntryHeight() + _HEIGHT_INCRE;
        }
    }
}
