namespace Kazro.Client.Ui;

/// <summary>The days of the guild's log, each as high as its lines need.</summary>
public sealed class UICtrl_guildLog() : RowList<UIComponent_guildLog>(columns: 1, stepX: 0, stepY: 148)
{
    public void RefreshData(List<ProtoData_Guild__guildLog[]> in_logByDays, Proto_getUserDataBatch_userBriefData[] in_arrBrief)
    {
        ResetPanelPosition();
        ClearComponent();
        float shift = 0;
        foreach (ProtoData_Guild__guildLog[] day in in_logByDays)
        {
            if (AddRow(Rows.Count) is not { } block) continue;
            block.Init(day, in_arrBrief);
            block.Transform.LocalPosition += new Vector3(0, shift, 0);
            shift += block.GetOffsetY();
        }
    }
}
