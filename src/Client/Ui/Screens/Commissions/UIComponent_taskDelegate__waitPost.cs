namespace Kazro.Client.Ui;

/// <summary>A task that the player may post.</summary>
public sealed class UIComponent_taskDelegate__waitPost : CommissionRow
{
    public UIComponent_item[] uiArrScript_item = [];
    public Sprite uiSprite_costIcon;
    public Label uiLabel_costText;
    public SceneObject uiObj_btnPost;

    int _taskId, _costId, _costNeed;

    public void Init(int in_taskId)
    {
        _taskId = in_taskId;
        TaskData? step = Commission.FirstStepOf(in_taskId);
        GameData_TaskDele? row = Commission.RowOf(in_taskId);
        ShowTask(step, row);
        (_costId, _costNeed) = Commission.Pair(row?.cost) ?? default;
        Belongings.ShowIcon(uiSprite_costIcon, _costId);
        uiLabel_costText.Text = _costId == 0 ? "" : Commission.CountText(_costNeed);
        Prizes.Show(uiArrScript_item, step?.rewardShow ?? "");
        GLMisc.SetButtonEnable(uiObj_btnPost, Commission.Board?.GetLeftDailyPost() > 0, false);
    }

    public void CB_detail()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DeleTip_WP);
        UIMgr.CmdUI<UICmd_UI_DeleTip_WP__SetContent>.Send(_taskId);
    }

    public void CB_post()
    {
        int task = _taskId;
        int item = _costId;
        int need = _costNeed;
        Confirm("UI_TaskDelegate__confirmPost", board =>
        {
            if (!Belongings.Lacks(item, need)) board.Proto_post(task);
        });
    }
}
