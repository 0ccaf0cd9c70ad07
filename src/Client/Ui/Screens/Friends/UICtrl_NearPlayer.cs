namespace Kazro.Client.Ui;

/// <summary>The rows of the players near by.</summary>
public sealed class UICtrl_NearPlayer() : RowList<UIComponent_nearPlayer>(columns: 1, stepX: 0, stepY: 120)
{
    public void RefreshData(List<Player>? in_listPlayer)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (Player player in in_listPlayer ?? []) AddRow($"{Rows.Count}({player.UserID})")?.Init(player, this);
    }

    public void SetChoose(int in_userId)
    {
        foreach (UIComponent_nearPlayer row in Rows) row.SetChoose(row.PlayerUserId == in_userId);
    }
}
