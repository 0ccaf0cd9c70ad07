namespace Kazro.Client.Ui;

/// <summary>A commission that the player has posted.</summary>
public sealed class UI_DeleTip_P : CommissionTip
{
    public SceneObject uiObj_btnReward, uiObj_btnCancel;

    ProtoData_TaskDelegate__postedList? _posted;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_DeleTip_P__SetContent)SetContent);

    void SetContent(ProtoData_TaskDelegate__postedList in_posted)
    {
        _posted = in_posted;
        GameData_TaskDele? row = Commission.RowOf(in_posted.task_id);
        TaskData? step = Commission.FirstStepOf(in_posted.task_id);
        Show(step, row, row?.cost);
        if (step is not null || in_posted.status == Commission.Done)
            uiLabel_targetProcess.Text = Commission.Progress(in_posted.cond_list, in_posted.status);
        uiObj_btnCancel.Active = in_posted.status == Commission.Open;
        uiObj_btnReward.Active = in_posted.status != Commission.Open;
        GLMisc.SetButtonEnable(uiObj_btnReward, in_posted.status == Commission.Done, false);
    }

    public void CB_reward() => Act(_posted, static (board, posted) => board.Proto_ownerGetReward(posted.dele_id));
    public void CB_cancel() => Act(_posted, static (board, posted) => board.Proto_cancelPost(posted.dele_id));
}
