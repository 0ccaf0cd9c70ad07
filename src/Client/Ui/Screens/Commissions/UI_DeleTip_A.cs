namespace Kazro.Client.Ui;

/// <summary>A commission that the player has taken on.</summary>
public sealed class UI_DeleTip_A : CommissionTip
{
    public SceneObject uiObj_btnReward, uiObj_btnCancel;

    ProtoData_TaskDelegate__acceptedList_task? _accepted;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_DeleTip_A__SetContent)SetContent);

    void SetContent(ProtoData_TaskDelegate__acceptedList_task in_accepted)
    {
        _accepted = in_accepted;
        TaskData? step = Commission.Step(in_accepted.step_id);
        GameData_TaskDele? row = Commission.RowOf(step?.taskId);
        Show(step, row, row?.reward);
        if (step is not null || in_accepted.status == Commission.Done)
            uiLabel_targetProcess.Text = Commission.Progress(in_accepted.cond_list, in_accepted.status);
        uiObj_btnReward.Active = in_accepted.status == Commission.Done;
        uiObj_btnCancel.Active = in_accepted.status != Commission.Done;
    }

    public void CB_reward() => Act(_accepted, static (board, accepted) => board.Proto_executorGetReward(accepted.acquire_id));
    public void CB_cancel() => Act(_accepted, static (board, accepted) => board.Proto_cancelAccept(accepted.acquire_id));
}
