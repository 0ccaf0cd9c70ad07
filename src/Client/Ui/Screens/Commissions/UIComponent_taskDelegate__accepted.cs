namespace Kazro.Client.Ui;

/// <summary>A commission that the player has taken on.</summary>
public sealed class UIComponent_taskDelegate__accepted : CommissionRow
{
    public SceneObject uiObj_btnGetReward, uiObj_btnCancel, uiObj_redDot;

    ProtoData_TaskDelegate__acceptedList_task _accepted = new();

    public void Init(ProtoData_TaskDelegate__acceptedList_task in_accepted)
    {
        _accepted = in_accepted;
        TaskData? step = Commission.Step(in_accepted.step_id);
        ShowTask(step, Commission.RowOf(step?.taskId));
        ShowPlayer(in_accepted.owner_id);
        ShowProgress(in_accepted.cond_list, in_accepted.status, in_accepted.created_at);
        uiObj_btnGetReward.Active = uiObj_redDot.Active = in_accepted.status == Commission.Done;
        uiObj_btnCancel.Active = in_accepted.status != Commission.Done;
    }

    public void CB_detail()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DeleTip_A);
        UIMgr.CmdUI<UICmd_UI_DeleTip_A__SetContent>.Send(_accepted);
    }

    public void CB_cancel()
    {
        int id = _accepted.acquire_id;
        Confirm("UI_TaskDelegate__confirmCancelAccepted", board => board.Proto_cancelAccept(id), prefersNo: true);
    }

    public void CB_getReward() => Commission.Board?.Proto_executorGetReward(_accepted.acquire_id);
}
