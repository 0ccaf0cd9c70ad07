namespace Kazro.Client.Ui;

/// <summary>All buddies of a run.</summary>
public sealed class UICtrl_GroupRisk_memberList() : RowList<UIComponent_DCombater>(columns: 1, stepX: 429, stepY: 130)
{
    /// <param name="b_isConstructed">The rows are made anew; else they stay where they are.</param>
    public void RefreshData(List<GroupRiskPlayManager.DCombaterData>? in_listDc,
        Character?[]? in_advanceTeam, bool b_isConstructed)
    {
        if (b_isConstructed)
        {
            ClearComponent();
            ResetPanelPosition();
            foreach (GroupRiskPlayManager.DCombaterData fighter in in_listDc ?? [])
                AddRow($"{Rows.Count}({fighter.BindChar.OwnerBuddy?.ID})");
        }
        for (int i = 0; i < Rows.Count; i++) Rows[i].Init(in_listDc?.ElementAtOrDefault(i), in_advanceTeam);
    }
}
