namespace Kazro.Client.Ui;

/// <summary>A task that the player may post.</summary>
public sealed class UI_DeleTip_WP : CommissionTip
{
    public SceneObject uiObj_btn;
    public Label uiLabel_held;

    int _taskId;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_DeleTip_WP__SetContent)SetContent);

    void SetContent(int in_taskId)
    {
        _taskId = in_taskId;
        GameData_TaskDele? row = Commission.RowOf(in_taskId);
        Show(Commission.FirstStepOf(in_taskId), row, row?.cost);
        if (Commission.Pair(row?.cost) is var (item, count))
        {
            uiItem_item.uiLabel_title.Text = "";
            uiItem_item.uiLabel_number.Text = Commission.CountText(count);
            uiLabel_held.Text = GLMisc.Format(Localization.Get("Code_ActivityDetail__Level__leftNumber"),
                GLMisc.GetMyItemNumber(item));
        }
        GLMisc.SetButtonEnable(uiObj_btn, Commission.Board?.GetLeftDailyPost() > 0, false);
    }

    public void CB_post()
    {
        if (_taskId == 0) return;
        Commission.Board?.Proto_post(_taskId);
        closeMe();
    }
}
