namespace Kazro.Client.Ui;

/// <summary>A commission that nobody has taken.</summary>
public sealed class UI_DeleTip_WA : CommissionTip
{
    public SceneObject uiObj_btn;

    ProtoData_TaskDelegate__waitAcceptList_task? _waitAccept;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_DeleTip_WA__SetContent)SetContent);

    void SetContent(ProtoData_TaskDelegate__waitAcceptList_task in_waitAccept)
    {
        _waitAccept = in_waitAccept;
        GameData_TaskDele? row = Commission.RowOf(in_waitAccept.task_id);
        Show(Commission.FirstStepOf(in_waitAccept.task_id), row, row?.reward);
        GLMisc.SetButtonEnable(uiObj_btn, Commission.Board?.GetLeftDailyAccept() > 0, false);
    }

    public void CB_accept() => Act(_waitAccept, static (board, offer) => board.Proto_accept(offer.dele_id, offer.task_id));
}
