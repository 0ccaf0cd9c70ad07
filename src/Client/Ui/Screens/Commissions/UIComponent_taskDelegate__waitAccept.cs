namespace Kazro.Client.Ui;

/// <summary>Another player's commission that nobody has taken.</summary>
public sealed class UIComponent_taskDelegate__waitAccept : CommissionRow
{
    public SceneObject uiObj_btnAccept;

    ProtoData_TaskDelegate__waitAcceptList_task _waitAccept = new();

    public void Init(ProtoData_TaskDelegate__waitAcceptList_task in_waitAccept)
    {
        _waitAccept = in_waitAccept;
        ShowTask(Commission.FirstStepOf(in_waitAccept.task_id), Commission.RowOf(in_waitAccept.task_id));
        ShowPlayer(in_waitAccept.owner_id);
        GLMisc.SetButtonEnable(uiObj_btnAccept, Commission.Board?.GetLeftDailyAccept() > 0, false);
    }

    public void CB_detail()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_DeleTip_WA);
        UIMgr.CmdUI<UICmd_UI_DeleTip_WA__SetContent>.Send(_waitAccept);
    }

    public void CB_accept()
    {
        long id = _waitAccept.dele_id;
        int task = _waitAccept.task_id;
        Confirm("UI_TaskDelegate__confirmAccept", board => board.Proto_accept(id, task));
    }
}
