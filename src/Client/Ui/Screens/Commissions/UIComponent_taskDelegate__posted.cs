namespace Kazro.Client.Ui;

/// <summary>A commission that the player has posted.</summary>
public sealed class UIComponent_taskDelegate__posted : CommissionRow
{
    public UIComponent_item[] uiArrScript_item = [];
    public SceneObject uiObj_beAccepted, uiObj_notAccepted, uiObj_btnGetReward, uiObj_redDot;

    ProtoData_TaskDelegate__postedList _posted = new();

    public void Init(ProtoData_TaskDelegate__postedList in_posted)
    {
        _posted = in_posted;
        TaskData? step = Commission.FirstStepOf(in_posted.task_id);
        ShowTask(step, Commission.RowOf(in_posted.task_id));
        ShowProgress(in_posted.cond_list, in_posted.status, in_posted.received_at);
        Prizes.Show(uiArrScript_item, step?.rewardShow ?? "");
        uiObj_notAccepted.Active = in_posted.status == Commission.Open;
        uiObj_beAccepted.Active = in_posted.status != Commission.Open;
        uiObj_redDot.Active = in_posted.status == Commission.Done;
        if (in_posted.status == Commission.Open) return;
        ShowPlayer(in_posted.executor_id);
        GLMisc.SetButtonEnable(uiObj_btnGetReward, in_posted.status == Commission.Done, false);
    }

    public void CB_detail()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DeleTip_P);
        UIMgr.CmdUI<UICmd_UI_DeleTip_P__SetContent>.Send(_posted);
    }

    public void CB_cancel()
    {
        long id = _posted.dele_id;
        Confirm("UI_TaskDelegate__confirmCancelPosted", board => board.Proto_cancelPost(id), prefersNo: true);
    }

    public void CB_getReward() => Commission.Board?.Proto_ownerGetReward(_posted.dele_id);
}
